export default {
  encaisser: 'Kassieren',
  refundAmount: 'Erstatten',
  rembourser: 'Erstatten',
  total: 'Gesamt',
};
