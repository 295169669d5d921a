/**
 * Dutch texts for a customer's loyalty balance and points. The yielded variants add the gain in
 * brackets: 40 points with 5 earned reads "Punten: 40 (+ 5)". Titles have versions without a name,
 * so an unnamed customer leaves no gap.
 */
export default {
  add: 'Toevoegen aan het getrouwheidsprogramma',
  amount: 'Tegoed: ${amount}',
  amountWithYield: 'Tegoed: ${amount} (+ ${yieldedAmount})',
  editTitle: 'Klantenkaarten van ${name}',
  editTitleWithName: 'SPAARTEGOED VAN ${name}',
  editTitleWithoutName: 'Spaartegoed van de klant',
  editTitleUnnamed: 'Klantenkaarten van de klant',
  expired: 'Vervallen',
  labels: {
    amount: 'Tegoed (€)',
    points: 'Punten',
    program: 'Programma',
  },
  points: 'Punten: ${points}',
  pointsWithYielded: 'Punten: ${points} (+ ${yieldedPoints})',
};
