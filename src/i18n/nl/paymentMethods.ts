export default {
  buttons: {
    add: 'Betaalmiddel toevoegen',
    hideDeleted: 'Verwijderde betaalmiddelen verbergen',
    showDeleted: 'Verwijderde betaalmiddelen tonen',
    sort: 'Sorteren',
  },
  errors: {
    missingName: 'Vul een naam in voor het betaalmiddel',
  },
  labels: {
    color: 'Kleur',
    name: 'Naam',
    type: 'Type',
  },
};
