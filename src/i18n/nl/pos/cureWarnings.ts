export default {
  customerHasCure_one: 'Deze klant kan ${number} beurt van deze verkoop met zijn pakket betalen.',
  customerHasCure_other: 'Deze klant kan ${number} beurten van deze verkoop met zijn pakket betalen.',
  customerRemainingCureQuantity_one: 'Er is nog ${number} beurt over.',
  customerRemainingCureQuantity_other: 'Er zijn nog ${number} beurten over.',
  cureExpires: 'Geldig tot ${expires}',
  buttons: {
    ignore: 'Niet gebruiken',
    apply: 'Pakket gebruiken',
  },
};
