export default {
  period: {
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
  },
};
