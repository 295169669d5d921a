export default {
  clickAndShop: {
    orderRefund: 'Bestellung erstattet',
  },
  settings: {
    title: 'Online-Shop',
  },
};
