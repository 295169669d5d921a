/**
 * Labels salon and customer comments in German; the trailing space separates the label from the
 * comment that follows.
 */
export default {
  business: { comment: 'Kommentar des Salons: ' },
  customer: { comment: 'Kommentar des Kunden: ' },
};
