export default {
  cashInstalments: 'Contante termijnen',
  closingDate: 'Afsluiting',
  discounts: {
    label: {
      discount: 'Korting',
      discountsTotal: 'Totaal kortingen',
    },
    title: 'Kortingen',
  },
  failed: 'Het Z-rapport kon niet worden afgedrukt',
  finalAmount: 'Geteld saldo',
  initialAmount: 'Beginsaldo',
  newClientsNumbers: 'Nieuwe klanten',
  nonAttributed: 'Niet toegewezen',
  openingDate: 'Opening',
  paymentMethodsTitle: 'Betalingen',
  periodInformationsTitle: 'Periode',
  receiptNumbers: 'Tickets',
  refund: {
    label: {
      cancellationMotive: 'Reden',
      refundTotal: 'Terugbetaald',
    },
    title: 'Annuleringen',
  },
  revenueByCalendarTitle: 'Medewerkers',
  revenueByTypeTitle: 'Omzet',
  title: 'Z-RAPPORT',
  total: 'Totaal',
  totalCA: 'Omzet',
  totalDeposit: 'Stortingen in kassa',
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
