/**
 * French texts for the stock movement table and its product types. periodExcess states that a
 * period may not exceed one year, and noMovements covers an empty result. Lookups must keep the
 * spelling of substractionsColumn.
 */
export default {
  clickHere: 'Cliquez ici',
  errors: {
    noMovements: 'Pas de mouvements de stock sur la période sélectionnée',
    periodExcess: 'La période ne peut excéder un an',
  },
  exportLink: 'Pour exporter les mouvements de stock, rendez-vous sur votre espace professionnel.',
  productsTypes: {
    all: 'Tous les produits',
    mixed: 'Mixte',
    resale: 'Revente',
    technical: 'Technique',
  },
  table: {
    header: {
      additionsColumn: 'Entrées',
      differenceColumn: 'Différence',
      productColumn: 'Produit',
      substractionsColumn: 'Sorties',
    },
    total: 'Total',
  },
};
