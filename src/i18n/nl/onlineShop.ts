export default {
  settings: {
    title: 'Webshop',
  },
};
