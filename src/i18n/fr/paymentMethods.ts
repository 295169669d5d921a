/**
 * French texts for managing payment methods: adding, sorting, showing deleted ones, and the error
 * for a missing name.
 */
export default {
  buttons: {
    add: 'Ajouter un moyen de paiement',
    hideDeleted: 'Masquer les moyens de paiement supprimés',
    showDeleted: 'Afficher les moyens de paiement supprimés',
    sort: 'Trier',
  },
  errors: {
    missingName: 'Merci de saisir un nom pour le moyen de paiement',
  },
  labels: {
    color: 'Couleur',
    name: 'Nom',
    type: 'Type',
  },
};
