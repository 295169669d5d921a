export default {
  quantity: 'Aant',
  receipt: {
    balance: 'en ${amount}',
    points: '${points} ptn',
    sale: 'Verkoop',
  },
  taxIncludes: 'Incl.',
  total: {
    dutyFree: 'Excl.',
  },
  unitPrice: 'Stuk',
  vat: 'Btw',
};
