export default {
  cardExpirationDate: 'geldig tot ${date}',
  authorization: 'AUTOR.NR.: ${code}',
  amount: 'BEDRAG: ${amount}',
  accountType: {
    credit: 'KREDIET',
    checking: 'DEBET',
    prepaid: 'PREPAID',
    default: 'ONBEKEND',
  },
  clientType: 'KLANTENTICKET',
  merchantType: 'HANDELAARSTICKET',
  keep: 'TE BEWAREN',
};
