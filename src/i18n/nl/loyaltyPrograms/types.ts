/**
 * Dutch names for loyalty schemes based on visits, spending or subscription.
 */
export default {
  visits: 'Punten per aantal bezoeken',
  amountSpent: 'Punten per besteed bedrag',
  subscription: 'Korting voor abonnees',
};
