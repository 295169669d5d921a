export default {
  cancel: 'Annuleren',
  close: 'Sluiten',
  loading: 'Laden…',
  notMatter: 'Maakt niet uit',
  warning: 'Let op',
  yes: 'Ja',
};
