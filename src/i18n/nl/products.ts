export default {
  set: {
    buttons: {
      exportStock: 'Exporteren',
    },
  },
};
