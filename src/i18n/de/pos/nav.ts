export default {
  quantity: 'Anz',
  receipt: {
    balance: 'und ${amount}',
    points: '${points} Pkt.',
    sale: 'Verkauf',
  },
  taxIncludes: 'Brutto',
  total: {
    dutyFree: 'Netto',
  },
  unitPrice: 'E-Pr',
  vat: 'MwSt',
};
