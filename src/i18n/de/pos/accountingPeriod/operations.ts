export default {
  cashIn: 'Barverkäufe',
  finalAmount: 'Endbestand',
  initialAmount: 'Anfangs­bestand',
  notLoaded: 'Die Kassentage konnten nicht geladen werden. Prüfen Sie die Verbindung und versuchen Sie es erneut.',
  types: {
    adjustment: 'Kassen\u00addifferenz',
    deposit: 'Bareinlage',
    exceptionalWithdrawal: 'Sonstige Entnahme',
    withdrawal: 'Bank\u00adeinzahlung',
  },
  yearAlert: 'Diese Ansicht ist nicht nach Jahr verfügbar. Sie können die Daten exportieren.',
};
