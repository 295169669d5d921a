export default {
  hide: 'AUSBLENDEN',
  leftPanel: 'Menü ein- oder ausblenden',
};
