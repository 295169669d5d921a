/**
 * Texts for a loyalty credit used against a receipt. The amount may equal the credit but not
 * exceed it: with 20 € available, 20 fits and 21 does not. cagnotteState writes the € itself, so
 * ${gains} needs none.
 */
export default {
  cagnotteState: 'Guthaben: ${gains} € – Punkte: ${points}',
  chooseLowerAmount: 'Der Betrag darf nicht höher sein als das Guthaben',
  emptyCagnotte: 'Noch kein Guthaben',
  initialAmount: 'Aktuelles Guthaben',
  label: 'Guthaben',
  newCagnotte: 'Neues Guthaben',
  newPoints: 'Gesammelte Punkte: ${newPoints}',
  notLoaded: 'Das Guthaben konnte nicht geladen werden. Prüfen Sie die Verbindung und öffnen Sie den Kunden erneut.',
  transactionAmount: 'Betrag des Belegs',
};
