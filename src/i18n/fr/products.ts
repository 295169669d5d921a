export default {
  set: {
    buttons: {
      exportStock: 'Exporter',
    },
  },
};
