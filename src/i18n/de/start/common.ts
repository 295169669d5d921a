export default {
  cancel: 'Abbrechen',
  close: 'Schließen',
  loading: 'Wird geladen …',
  notMatter: 'Egal',
  warning: 'Achtung',
  yes: 'Ja',
};
