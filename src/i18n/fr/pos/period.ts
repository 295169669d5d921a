/**
 * French tab names for a period dashboard and column headings for its receipts. Some keys differ
 * from what is displayed: pos_periods reads 'Suivi espèces', about cash, and calendars reads
 * 'Collaborateurs', the staff.
 */
export default {
  dashboard: {
    menuTabs: {
      calendars: 'Collaborateurs',
      cures: 'Cures',
      giftVouchers: 'Cartes Cadeaux',
      indicators: 'Indicateurs clés',
      otherIndicators: 'Autres indicateurs',
      payments: 'Règlements',
      pos_periods: 'Suivi espèces',
      products: 'Produits',
      revenue: "Chiffre d'affaires",
      services: 'Prestations',
      tips: 'Pourboires',
      vat: 'TVA',
    },
  },
  receipts: {
    actions: 'Actions',
    customer: 'Client',
    number: 'Numéro',
    sequence: 'Séquence',
    status: 'Statut',
    time: 'Heure',
    total: 'Total',
  },
};
