/**
 * Holds the French wording of the Z ticket, the till's closing report: period, counted cash,
 * takings, discounts, cancellations and VAT. Those last three sections nest their heading as title
 * and their row captions under label, while single figures sit at the top level.
 * revenueByTypeTitle and totalCA carry the same text under separate keys, so changing one leaves
 * the other as it was.
 */
export default {
  cashInstalments: 'Échéances en espèces',
  closingDate: 'Clôture',
  discounts: {
    label: {
      discount: 'Remise',
      discountsTotal: 'Total des remises',
    },
    title: 'Remises',
  },
  failed: "Le ticket Z n'a pas pu être imprimé",
  finalAmount: 'Caisse comptée',
  initialAmount: 'Fonds de caisse',
  newClientsNumbers: 'Nouveaux clients',
  nonAttributed: 'Non attribué',
  openingDate: 'Ouverture',
  paymentMethodsTitle: 'Règlements',
  periodInformationsTitle: 'Période',
  receiptNumbers: 'Tickets',
  refund: {
    label: {
      cancellationMotive: 'Motif',
      refundTotal: 'Total remboursé',
    },
    title: 'Annulations',
  },
  revenueByCalendarTitle: 'Collaborateurs',
  revenueByTypeTitle: 'Chiffre d’affaires',
  title: 'TICKET Z',
  total: 'Total',
  totalCA: 'Chiffre d’affaires',
  totalDeposit: 'Dépôts en caisse',
  totalWithdrawals: 'Retraits',
  vat: {
    label: {
      vatExcludedTotal: 'Total HT',
      vatIncludedTotal: 'Total TTC',
      vatRates: 'Taux',
    },
    title: 'TVA',
  },
};
