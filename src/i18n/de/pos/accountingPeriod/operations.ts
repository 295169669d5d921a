export default {
  cashIn: 'Barverkäufe',
  finalAmount: 'Endbetrag',
  initialAmount: 'Anfangs\u00adbetrag',
  notLoaded: 'Die Kassenperioden konnten nicht geladen werden. Prüfen Sie die Verbindung und versuchen Sie es erneut.',
  types: {
    adjustment: 'Regu\u00adlierung°',
    deposit: 'Bareinlage',
    exceptionalWithdrawal: 'Sonstige Entnahme',
    withdrawal: 'Bank\u00adüberweisung',
  },
  yearAlert: 'Diese Ansicht ist nicht nach Jahr verfügbar. Sie können die Daten exportieren.',
};
