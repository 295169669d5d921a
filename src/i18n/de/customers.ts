export default {
  menu: {
    title: 'Kunden',
  },
};
