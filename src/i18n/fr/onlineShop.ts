export default {
  settings: {
    title: 'Boutique en ligne',
  },
};
