/**
 * French texts for a treatment package, with a separate sentence for when no sessions remain.
 */
export default {
  cureExpires: "Valable jusqu'au ${expires}",
  cureName: 'Cure « ${name} »',
  cureNullQuantity: 'La cure « ${name} » est terminée',
  cureQuantity: 'Séances restantes : ${quantity}',
};
