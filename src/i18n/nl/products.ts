export default {
  set: {
    buttons: {
      exportStock: 'Exporteren',
      sortAlphabetically: 'Alfabetisch ordenen',
    },
  },
};
