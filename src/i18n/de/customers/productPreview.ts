/**
 * Texts for a customer's product purchases; lastSaleFormatDate joins day and time with "um".
 */
export default {
  lastSale: 'Letzter Kauf',
  lastSaleFormatDate: '${day} um ${time}',
  product: 'Produkt',
  sales: 'Verkäufe',
  totalSpent: 'Ausgaben gesamt',
};
