/**
 * French label for switching to another payment method.
 */
export default {
  usePaymentMethodOther: 'Choisir un autre moyen de paiement',
};
