export default {
  encaisser: 'Encaisser',
  refundAmount: 'Rembourser',
  rembourser: 'Rembourser',
  total: 'Total',
};
