/**
 * Dutch texts for listing, sorting and editing discounts. The errors ask for a name and a value
 * above 0, so zero counts as missing.
 */
export default {
  buttons: {
    add: 'Korting toevoegen',
    hideDeleted: 'Verwijderde kortingen verbergen',
    showDeleted: 'Verwijderde kortingen tonen',
    sort: 'Sorteren',
  },
  errors: {
    invalidDiscountName: 'Vul een naam in',
    missingValue: 'Vul een waarde hoger dan 0 in',
  },
  labels: {
    color: 'KLEUR',
    name: 'NAAM',
    type: 'TYPE',
    value: 'WAARDE',
  },
};
