/**
 * French short labels for sale lines and totals: HT is before tax, TTC includes it.
 */
export default {
  quantity: 'Qté',
  receipt: {
    balance: 'et ${amount}',
    points: '${points} pts',
    sale: 'Vente',
  },
  taxIncludes: 'TTC',
  total: {
    dutyFree: 'HT',
  },
  unitPrice: 'P.U.',
  vat: 'TVA',
};
