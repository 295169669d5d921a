/**
 * Kinds of loyalty programme: points by visits, points by spending, or a discount for subscribers.
 */
export default {
  visits: 'Punkte nach Anzahl der Besuche',
  amountSpent: 'Punkte nach Umsatz',
  subscription: 'Rabatt für Abonnenten',
};
