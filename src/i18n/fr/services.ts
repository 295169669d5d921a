export default {
  set: {
    buttons: {
      sortSets: 'Trier les catégories',
    },
  },
};
