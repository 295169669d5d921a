/**
 * French texts for a customer's loyalty balance. Amounts and points each have a variant with the
 * gain in brackets: 120 points and a gain of 15 read 'Points : 120 (+ 15)'.
 */
export default {
  add: 'Ajouter au programme de fidélité',
  amount: 'Montant : ${amount}',
  amountWithYield: 'Montant : ${amount} (+ ${yieldedAmount})',
  editTitle: 'Fidélité de ${name}',
  editTitleWithName: 'CAGNOTTE DE ${name}',
  editTitleWithoutName: 'Cagnotte du client',
  editTitleUnnamed: 'Fidélité du client',
  expired: 'Expirée',
  labels: {
    amount: 'Montant gagné (€)',
    points: 'Points',
    program: 'Programme',
  },
  points: 'Points : ${points}',
  pointsWithYielded: 'Points : ${points} (+ ${yieldedPoints})',
};
