/**
 * French texts for switching on the eshop module and choosing products, where a ticked product is
 * one hidden from users.
 */
export default {
  activation: { checkboxLabel: 'Activer le module eshop' },
  products: {
    deselect: 'Tout désélectionner',
    explanation: 'Les produits cochés ne seront pas accessibles aux utilisateurs',
    validate: 'Valider',
  },
};
