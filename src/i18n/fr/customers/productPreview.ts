/**
 * Labels a client's product purchases in French; lastSaleFormatDate joins day and time, as in "12
 * mai à 14:30".
 */
export default {
  lastSale: 'Dernier achat',
  lastSaleFormatDate: '${day} à ${time}',
  product: 'Produit',
  sales: 'Ventes',
  totalSpent: 'Total dépensé',
};
