export default {
  menu: {
    title: 'Clients',
  },
};
