export default {
  frequencies: {
    days: 'Tage',
    months: 'Monate',
  },
  prolongValidityDate: 'Gültigkeit der ausgewählten Gutscheine verlängern um ',
};
