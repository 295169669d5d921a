export default {
  pageTitle: 'Instellingen van de betaalterminal',
  actions: {
    save: 'Opslaan',
    myTransfers: 'Mijn uitbetalingen',
    myPaymentAccount: 'Mijn betaalrekening',
  },
  choiceTitle: 'Uw betaalterminals',
  choiceText: 'Met welke toestellen aanvaardt u kaarten?',
  checkbox: {
    stripeReader: 'Stripe-terminal',
    otherReader: 'Andere terminal',
    stripeAndOtherReader: 'Stripe-terminal en een andere',
    yes: 'Ja',
    no: 'Nee',
  },
  merchantReceiptTitle: 'Ticket voor de handelaar',
  merchantReceiptSubTitle: 'Wilt u het ticket voor de handelaar afdrukken?',
  merchantReceiptText:
    'Het ticket voor de handelaar wordt dan altijd afgedrukt, hoe de klant zijn ticket ook krijgt (zonder ticket, op papier, per sms of e-mail).',
  tipsTitle: 'Fooien',
  tipsSubTitle: 'Mag de betaalterminal een fooi voorstellen?',
  tipsTiming: 'Elke wijziging is na enkele minuten van kracht.',
  tipsText: 'Ook dan beslist u bij elke betaling of de fooi wordt voorgesteld.',
};
