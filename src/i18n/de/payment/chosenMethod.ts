export default {
  usePaymentMethodOther: 'Andere Zahlungsart wählen',
};
