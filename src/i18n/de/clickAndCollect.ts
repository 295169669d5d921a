/**
 * Text for a refunded order; onlineShop/clickAndShop.ts words the same key for online orders.
 */
export default {
  orderRefund: 'Bestellung erstattet',
};
