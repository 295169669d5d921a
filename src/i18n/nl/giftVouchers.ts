export default {
  buttons: {
    add: 'Cadeaubon toevoegen',
    hideDeleted: 'Verwijderde cadeaubonnen verbergen',
    showDeleted: 'Verwijderde cadeaubonnen tonen',
    sort: 'Sorteren',
  },
  labels: {
    online: {
      label: 'Online te koop',
      not: {
        purchasable: 'Niet online te koop',
      },
    },
  },
};
