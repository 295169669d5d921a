/**
 * French button labels for adding, sorting and showing or hiding deleted loyalty cards.
 */
export default {
  add: 'Ajouter une carte de fidélité',
  hideDeleted: 'Masquer les cartes supprimées',
  showDeleted: 'Afficher les cartes supprimées',
  sort: 'Trier',
};
