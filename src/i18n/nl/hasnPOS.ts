export default {
  encaisser: 'Afrekenen',
  refundAmount: 'Terugbetalen',
  rembourser: 'Terugbetalen',
  total: 'Totaal',
};
