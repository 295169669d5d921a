export default {
  clickAndShop: {
    orderRefund: 'Commande remboursée',
  },
  settings: {
    title: 'Boutique en ligne',
  },
};
