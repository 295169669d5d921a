/**
 * Button texts for the list of loyalty cards.
 */
export default {
  add: 'Treuekarte hinzufügen',
  hideDeleted: 'Gelöschte Treuekarten ausblenden',
  showDeleted: 'Gelöschte Treuekarten anzeigen',
  sort: 'Sortieren',
};
