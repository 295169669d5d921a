/**
 * Dutch button labels for adding, sorting and filtering loyalty cards.
 */
export default {
  add: 'Klantenkaart toevoegen',
  hideDeleted: 'Verwijderde klantenkaarten verbergen',
  showDeleted: 'Verwijderde klantenkaarten tonen',
  sort: 'Sorteren',
};
