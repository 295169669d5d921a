export default {
  settings: {
    title: 'Onlineshop',
  },
};
