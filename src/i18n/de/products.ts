export default {
  set: {
    buttons: {
      exportStock: 'Exportieren',
    },
  },
};
