/**
 * Captions, in French, the buttons that export stock and put products in alphabetical order.
 */
export default {
  set: {
    buttons: {
      exportStock: 'Exporter',
      sortAlphabetically: 'Ordonner alphabétiquement',
    },
  },
};
