/**
 * Collects short French words that suit many screens, such as cancelling, closing, totals and
 * amounts still due.
 */
export default {
  cancel: 'Annuler',
  close: 'Fermer',
  deposit: { title: 'Acompte' },
  leftToPay: 'Reste à payer',
  loading: 'Chargement…',
  notMatter: 'Indifférent',
  total: 'Total',
  warning: 'Attention',
  yes: 'Oui',
  alreadyPaid: 'Déjà payé',
  toRefund: 'À rembourser',
};
