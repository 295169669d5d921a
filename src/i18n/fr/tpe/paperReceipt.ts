/**
 * Words the printed card slip in French. clientType and merchantType head the two copies, and
 * accountType.default prints "INCONNU" for a type without its own entry.
 */
export default {
  cardExpirationDate: 'fin ${date}',
  authorization: 'NO AUTO : ${code}',
  amount: 'MONTANT : ${amount}',
  accountType: {
    credit: 'CREDIT',
    checking: 'DÉBIT',
    prepaid: 'PRÉPAYÉ',
    default: 'INCONNU',
  },
  clientType: 'TICKET CLIENT',
  merchantType: 'TICKET COMMERÇANT',
  keep: 'À CONSERVER',
};
