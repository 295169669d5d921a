/**
 * Texts for managing discounts, from list actions to form errors. The value must be over 0, so 0
 * counts as missing.
 */
export default {
  buttons: {
    add: 'Rabatt hinzufügen',
    hideDeleted: 'Gelöschte Rabatte ausblenden',
    showDeleted: 'Gelöschte Rabatte anzeigen',
    sort: 'Sortieren',
  },
  errors: {
    invalidDiscountName: 'Bitte geben Sie einen Namen ein',
    missingValue: 'Bitte geben Sie einen Wert über 0 ein',
  },
  labels: {
    color: 'FARBE',
    name: 'NAME',
    type: 'ART',
    value: 'WERT',
  },
};
