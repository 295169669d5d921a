export default {
  closingDate: 'Afsluiting',
  discounts: {
    label: {
      discount: 'Korting',
      discountsTotal: 'Totaal kortingen',
    },
    title: 'Kortingen',
  },
  failed: 'De Z-bon kon niet worden afgedrukt',
  finalAmount: 'Geteld saldo',
  initialAmount: 'Beginsaldo',
  newClientsNumbers: 'Nieuwe klanten',
  nonAttributed: 'Niet toegewezen',
  openingDate: 'Opening',
  paymentMethodsTitle: 'Betalingen',
  periodInformationsTitle: 'Periode',
  receiptNumbers: 'Kassabonnen',
  refund: {
    label: {
      cancellationMotive: 'Reden',
      refundTotal: 'Terugbetaald',
    },
    title: 'Annuleringen',
  },
  revenueByCalendarTitle: 'Medewerkers',
  revenueByTypeTitle: 'Omzet',
  title: 'Z-BON',
  total: 'Totaal',
  totalCA: 'Omzet',
  totalDeposit: 'Inleg',
  totalWithdrawals: 'Opnames',
  vat: {
    label: {
      vatExcludedTotal: 'Excl. btw',
      vatIncludedTotal: 'Incl. btw',
      vatRates: 'Tarief',
    },
    title: 'Btw',
  },
};
