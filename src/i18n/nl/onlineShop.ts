export default {
  clickAndShop: {
    orderRefund: 'Bestelling terugbetaald',
  },
  settings: {
    title: 'Webshop',
  },
};
