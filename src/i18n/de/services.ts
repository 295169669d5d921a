export default {
  set: {
    buttons: {
      sortSets: 'Kategorien sortieren',
    },
  },
};
