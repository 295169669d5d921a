/**
 * Dutch labels summarising a customer's purchases of a product, with day and time placeholders.
 */
export default {
  lastSale: 'Laatste aankoop',
  lastSaleFormatDate: '${day} om ${time}',
  product: 'Product',
  sales: 'Verkopen',
  totalSpent: 'Totaal besteed',
};
