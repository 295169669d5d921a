export default {
  buttons: {
    add: 'Gutschein hinzufügen',
    hideDeleted: 'Gelöschte Gutscheine ausblenden',
    showDeleted: 'Gelöschte Gutscheine anzeigen',
    sort: 'Sortieren',
  },
  labels: {
    online: {
      label: 'Online kaufbar',
      not: {
        purchasable: 'Nicht online kaufbar',
      },
    },
  },
};
