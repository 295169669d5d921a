export default {
  cancel: 'Annuleren',
  close: 'Sluiten',
  deposit: { title: 'Voorschot' },
  leftToPay: 'Nog te betalen',
  loading: 'Laden…',
  notMatter: 'Maakt niet uit',
  total: 'Totaal',
  warning: 'Let op',
  yes: 'Ja',
  alreadyPaid: 'Reeds betaald',
  toRefund: 'Terug te betalen',
};
