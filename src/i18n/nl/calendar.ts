export default {
  noOfflineLoading: 'Zonder verbinding kunnen voorbije weken niet worden getoond.',
};
