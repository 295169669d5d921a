export default {
  set: {
    buttons: {
      sortSets: 'Categorieën sorteren',
    },
  },
};
