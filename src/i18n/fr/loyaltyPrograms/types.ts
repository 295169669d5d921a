/**
 * French names for the programme types: points per visit, points per amount spent, or subscriber
 * discount.
 */
export default {
  visits: 'Points par nombre de passages',
  amountSpent: 'Points par montant dépensé',
  subscription: 'Remise pour les abonnés',
};
