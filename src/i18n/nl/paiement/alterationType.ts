/**
 * Translates the reason a payment was altered. Keys distinguish imprint from prepayment and full
 * from partial, but several share one text; the wording separates customer cancellations from
 * other late cancellations and no-shows.
 */
export default {
  header: 'Reden',
  empreinteLatecancellationFromPro: 'Late annulering',
  prepaymentLatecancellationFullFromPro: 'Late annulering',
  prepaymentLatecancellationPartialFromPro: 'Late annulering',
  empreinteLatecancellationFromUser: 'Late annulering door de klant',
  prepaymentLatecancellationFromUser: 'Late annulering door de klant',
  empreinteNoshowFromPro: 'Niet gekomen',
  prepaymentNoshowFullFromPro: 'Niet gekomen',
  prepaymentNoshowPartialFromPro: 'Niet gekomen',
};
