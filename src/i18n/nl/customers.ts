export default {
  menu: {
    title: 'Klanten',
  },
};
