/**
 * Supplies the Dutch label for switching to another payment method.
 */
export default {
  usePaymentMethodOther: 'Andere betaalwijze kiezen',
};
