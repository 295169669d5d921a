export default {
  cashInstalments: 'Bar bezahlte Raten',
  closingDate: 'Abschluss',
  discounts: {
    label: {
      discount: 'Rabatt',
      discountsTotal: 'Rabatte gesamt',
    },
    title: 'Rabatte',
  },
  failed: 'Der Z-Bon konnte nicht gedruckt werden',
  finalAmount: 'Gezählter Bestand',
  initialAmount: 'Anfangsbestand',
  newClientsNumbers: 'Neue Kunden',
  nonAttributed: 'Nicht zugeordnet',
  openingDate: 'Eröffnung',
  paymentMethodsTitle: 'Zahlungen',
  periodInformationsTitle: 'Zeitraum',
  receiptNumbers: 'Belege',
  refund: {
    label: {
      cancellationMotive: 'Grund',
      refundTotal: 'Erstattet',
    },
    title: 'Stornierungen',
  },
  revenueByCalendarTitle: 'Mitarbeiter',
  revenueByTypeTitle: 'Umsatz',
  title: 'Z-BON',
  total: 'Summe',
  totalCA: 'Umsatz',
  totalDeposit: 'Einlagen',
  totalWithdrawals: 'Entnahmen',
  vat: {
    label: {
      vatExcludedTotal: 'Netto',
      vatIncludedTotal: 'Brutto',
      vatRates: 'Satz',
    },
    title: 'MwSt.',
  },
};
