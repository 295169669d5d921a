/**
 * Dutch texts for managing a list of payment methods, each with a name, colour and type. Deleted
 * ones can be shown again.
 */
export default {
  buttons: {
    add: 'Betaalwijze toevoegen',
    hideDeleted: 'Verwijderde betaalwijzen verbergen',
    showDeleted: 'Verwijderde betaalwijzen tonen',
    sort: 'Sorteren',
  },
  errors: {
    missingName: 'Vul een naam in voor de betaalwijze',
  },
  labels: {
    color: 'Kleur',
    name: 'Naam',
    type: 'Type',
  },
};
