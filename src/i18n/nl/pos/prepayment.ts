export default {
  allIsBack: 'De klant heeft alles teruggekregen.',
  keepAll: 'Niets terugbetalen (u houdt ${amount})',
  receiptIsMade:
    'Het ticket van deze kosten is al gemaakt. Betaal eerst de rest terug. Om ook de kosten terug te geven, annuleert u daarna dit ticket.',
  cancellation: {
    refundTitle: {
      exoticPaymentMethods: 'Verwijderde afspraak terugbetalen (${paymentMethod})',
    },
  },
  noShow: {
    refundTitle: {
      exoticPaymentMethods: 'Gemiste afspraak terugbetalen (${paymentMethod})',
    },
  },
  lateCancellationRefund: {
    title: 'Verwijderde afspraak terugbetalen op kaart ****${last4}',
    text2: 'De annuleringskosten bedragen ${feesAmount}.',
  },
  noShowRefund: {
    title: 'Gemiste afspraak terugbetalen op kaart ****${last4}',
    text1: 'Voor deze afspraak heeft de klant ${amount} betaald.',
    text2: 'Omdat de klant niet kwam, kunt u ${feesAmount} kosten inhouden.',
    refundButtonKeepFees: '${refundPrice} terugbetalen (u houdt de kosten)',
    refundButtonLeaveFees: '${refundPrice} terugbetalen (u houdt de kosten niet)',
  },
};
