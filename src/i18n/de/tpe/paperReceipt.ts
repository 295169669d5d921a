/**
 * Supplies the German lines of a printed card receipt, in customer and merchant variants. Single
 * quotes keep ${date}, ${code} and ${amount} as literal markers, so a code of 123 gives
 * "AUTOR.-NR.: 123". An account type outside credit, checking and prepaid has the default wording
 * UNBEKANNT.
 */
export default {
  cardExpirationDate: 'gültig bis ${date}',
  authorization: 'AUTOR.-NR.: ${code}',
  amount: 'BETRAG: ${amount}',
  accountType: {
    credit: 'KREDIT',
    checking: 'DEBIT',
    prepaid: 'PREPAID',
    default: 'UNBEKANNT',
  },
  clientType: 'KUNDENBELEG',
  merchantType: 'HÄNDLERBELEG',
  keep: 'BITTE AUFBEWAHREN',
};
