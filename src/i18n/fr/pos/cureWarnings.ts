/**
 * Tells staff in French that a customer's package can pay for sessions in the sale. The _one and
 * _other forms agree with ${number}: 1 gives '1 séance', 3 gives '3 séances'.
 */
export default {
  customerHasCure_one: 'Ce client peut régler ${number} séance de cette vente avec sa cure.',
  customerHasCure_other: 'Ce client peut régler ${number} séances de cette vente avec sa cure.',
  customerRemainingCureQuantity_one: 'Il lui reste ${number} séance.',
  customerRemainingCureQuantity_other: 'Il lui reste ${number} séances.',
  cureExpires: "Valable jusqu'au ${expires}",
  buttons: {
    ignore: 'Ne pas utiliser',
    apply: 'Utiliser la cure',
  },
};
