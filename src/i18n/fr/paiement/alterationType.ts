/**
 * Maps each alteration type to a French reason. Full and partial prepayment variants share a
 * label, and only the FromUser keys say that the customer cancelled.
 */
export default {
  header: 'Motif',
  empreinteLatecancellationFromPro: 'Annulation tardive',
  prepaymentLatecancellationFullFromPro: 'Annulation tardive',
  prepaymentLatecancellationPartialFromPro: 'Annulation tardive',
  empreinteLatecancellationFromUser: 'Annulation tardive par le client',
  prepaymentLatecancellationFromUser: 'Annulation tardive par le client',
  empreinteNoshowFromPro: 'Pas venu',
  prepaymentNoshowFullFromPro: 'Pas venu',
  prepaymentNoshowPartialFromPro: 'Pas venu',
};
