export default {
  activation: { checkboxLabel: 'Activer le module eshop' },
  products: {
    deselect: 'Tout déselectionner',
    explanation: 'Les produits cochés ne seront pas accessibles aux utilisateurs',
    validate: 'Valider',
  },
};
