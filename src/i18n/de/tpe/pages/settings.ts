/**
 * Words the German settings page for card terminals: which devices the salon uses, whether the
 * merchant receipt is printed, and whether the terminal asks for a tip. The device question has
 * three answers, with one for using both kinds, while yes and no serve the two other questions.
 * The tip texts carry two rules that users rely on: a change takes effect after a few minutes, and
 * switching tips on still leaves the decision open for each payment.
 */
export default {
  pageTitle: 'Einstellungen des Kartenterminals',
  actions: {
    save: 'Speichern',
    myTransfers: 'Meine Auszahlungen',
    myPaymentAccount: 'Mein Zahlungskonto',
  },
  choiceTitle: 'Ihre Kartenterminals',
  choiceText: 'Mit welchen Geräten nehmen Sie Karten an?',
  checkbox: {
    stripeReader: 'Stripe-Terminal',
    otherReader: 'Anderes Terminal',
    stripeAndOtherReader: 'Stripe-Terminal und ein anderes',
    yes: 'Ja',
    no: 'Nein',
  },
  merchantReceiptTitle: 'Händlerbeleg',
  merchantReceiptSubTitle: 'Möchten Sie den Händlerbeleg des Kartenterminals drucken?',
  merchantReceiptText:
    'Der Händlerbeleg wird dann immer gedruckt, gleich wie der Kunde seinen Beleg erhält (ohne Ausdruck, auf Papier, per SMS oder E-Mail).',
  tipsTitle: 'Trinkgeld',
  tipsSubTitle: 'Soll das Kartenterminal nach einem Trinkgeld fragen?',
  tipsTiming: 'Jede Änderung wird nach einigen Minuten wirksam.',
  tipsText: 'Auch wenn es eingeschaltet ist, entscheiden Sie bei jeder Zahlung, ob danach gefragt wird.',
};
