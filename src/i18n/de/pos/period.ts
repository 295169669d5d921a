export default {
  dashboard: {
    menuTabs: {
      calendars: 'Mitarbeiter',
      cures: 'Beauty-Pakete',
      giftVouchers: 'Gutscheine',
      indicators: 'Kennzahlen',
      otherIndicators: 'Weitere Kennzahlen',
      payments: 'Zahlungsmethoden',
      pos_periods: 'Bargeldverwaltung',
      products: 'Produkte',
      revenue: 'Umsatz',
      services: 'Dienstleistungen',
      tips: 'Trinkgeld',
      vat: 'MwSt.',
    },
  },
  receipts: {
    actions: 'Aktionen',
    customer: 'Kunde',
    number: 'Nummer',
    sequence: 'Sequenz',
    status: 'Status',
    time: 'Uhrzeit',
    total: 'Summe',
  },
};
