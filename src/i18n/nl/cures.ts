export default {
  buttons: {
    add: 'Pakket toevoegen',
    hideDeleted: 'Verwijderde pakketten verbergen',
    showDeleted: 'Verwijderde pakketten tonen',
    sort: 'Sorteren',
  },
  preview: {
    quantityWithPlural_one: '${qty} behandeling',
    quantityWithPlural_other: '${qty} behandelingen',
  },
};
