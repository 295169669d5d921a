/**
 * Texts for a customer's loyalty cards. The yield forms add a gain in brackets: 120 points with 15
 * more read "Punkte: 120 (+ 15)". Two titles avoid ${name}, so they also work for a customer
 * without one.
 */
export default {
  add: 'Zum Treueprogramm hinzufügen',
  amount: 'Guthaben: ${amount}',
  amountWithYield: 'Guthaben: ${amount} (+ ${yieldedAmount})',
  editTitle: 'Treuekarten von ${name}',
  editTitleWithName: 'GUTHABEN VON ${name}',
  editTitleWithoutName: 'Guthaben des Kunden',
  editTitleUnnamed: 'Treuekarten des Kunden',
  expired: 'Abgelaufen',
  labels: {
    amount: 'Guthaben (€)',
    points: 'Punkte',
    program: 'Programm',
  },
  points: 'Punkte: ${points}',
  pointsWithYielded: 'Punkte: ${points} (+ ${yieldedPoints})',
};
