export default {
  cashIn: 'Barverkäufe',
  finalAmount: 'Endbetrag',
  initialAmount: 'Anfangsbetrag',
  notLoaded: 'Die Kassenperioden konnten nicht geladen werden. Prüfen Sie die Verbindung und versuchen Sie es erneut.',
  types: {
    adjustment: 'Regulierung°',
    deposit: 'Bareinlage',
    exceptionalWithdrawal: 'Außerordentliche Entnahme',
    withdrawal: 'Banküberweisung',
  },
  yearAlert: 'Diese Ansicht ist nicht nach Jahr verfügbar. Sie können die Daten exportieren.',
};
