export default {
  cancel: 'Annuler',
  close: 'Fermer',
  loading: 'Chargement…',
  notMatter: 'Indifférent',
  warning: 'Attention',
  yes: 'Oui',
};
