/**
 * French texts for a loyalty pot. cagnotteState writes the euro sign itself, so gains must come
 * without one: 12 and 30 give 'Gains : 12€ - Points : 30'.
 */
export default {
  cagnotteState: 'Gains : ${gains}€ - Points : ${points}',
  chooseLowerAmount: 'Le montant choisi doit être inférieur au montant de la cagnotte',
  emptyCagnotte: 'La cagnotte est vide',
  initialAmount: 'Cagnotte actuelle',
  label: 'Cagnotte',
  newCagnotte: 'Nouvelle cagnotte',
  newPoints: 'Points gagnés : ${newPoints}',
  notLoaded: "La cagnotte n'a pas pu être lue. Vérifiez la connexion et rouvrez la fiche.",
  transactionAmount: 'Montant du ticket encaissé',
};
