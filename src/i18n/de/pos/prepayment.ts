export default {
  allIsBack: 'Der Kunde hat alles zurückbekommen.',
  keepAll: 'Nichts erstatten (Sie behalten ${amount})',
  receiptIsMade:
    'Der Beleg für diese Gebühr ist schon erstellt. Erstatten Sie zuerst den Rest. Um auch die Gebühr zurückzugeben, stornieren Sie danach diesen Beleg.',
  cancellation: {
    refundTitle: {
      exoticPaymentMethods: 'Gelöschten Termin erstatten (${paymentMethod})',
    },
  },
  noShow: {
    refundTitle: {
      exoticPaymentMethods: 'Nicht wahrgenommenen Termin erstatten (${paymentMethod})',
    },
  },
  lateCancellationRefund: {
    title: 'Gelöschten Termin auf die Karte ****${last4} erstatten',
    text2: 'Die Stornogebühr beträgt ${feesAmount}.',
  },
  noShowRefund: {
    title: 'Nicht wahrgenommenen Termin auf die Karte ****${last4} erstatten',
    text1: 'Für diesen Termin hat der Kunde ${amount} bezahlt.',
    text2: 'Da niemand gekommen ist, können Sie eine Gebühr von ${feesAmount} einbehalten.',
    refundButtonKeepFees: '${refundPrice} erstatten (Sie behalten die Gebühr)',
    refundButtonLeaveFees: '${refundPrice} erstatten (Sie behalten keine Gebühr)',
  },
};
