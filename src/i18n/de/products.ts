export default {
  set: {
    buttons: {
      exportStock: 'Exportieren',
      sortAlphabetically: 'Alphabetisch ordnen',
    },
  },
};
