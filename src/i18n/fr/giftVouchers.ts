export default {
  buttons: {
    add: 'Ajouter une carte cadeau',
    hideDeleted: 'Masquer les cartes supprimées',
    showDeleted: 'Afficher les cartes supprimées',
    sort: 'Trier',
  },
  labels: {
    online: {
      label: 'Achetable en ligne',
      not: {
        purchasable: 'Non achetable en ligne',
      },
    },
  },
};
