export default {
  header: 'Anlass',
  empreinteLatecancellationFromPro: 'Späte Absage',
  prepaymentLatecancellationFullFromPro: 'Späte Absage',
  prepaymentLatecancellationPartialFromPro: 'Späte Absage',
  empreinteLatecancellationFromUser: 'Späte Absage durch den Kunden',
  prepaymentLatecancellationFromUser: 'Späte Absage durch den Kunden',
  empreinteNoshowFromPro: 'Nicht erschienen',
  prepaymentNoshowFullFromPro: 'Nicht erschienen',
  prepaymentNoshowPartialFromPro: 'Nicht erschienen',
};
