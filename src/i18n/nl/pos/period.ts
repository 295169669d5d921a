export default {
  dashboard: {
    menuTabs: {
      calendars: 'Medewerkers',
      cures: 'Pakketten',
      giftVouchers: 'Cadeaubonnen',
      indicators: 'Kengetallen',
      otherIndicators: 'Andere getallen',
      payments: 'Betalingen',
      pos_periods: 'Cashbeheer',
      products: 'Producten',
      revenue: 'Omzet',
      services: 'Diensten',
      tips: 'Fooien',
      vat: 'BTW',
    },
  },
  receipts: {
    actions: 'Acties',
    customer: 'Klant',
    number: 'Nummer',
    sequence: 'Reeks',
    status: 'Status',
    time: 'Tijd',
    total: 'Totaal',
  },
};
