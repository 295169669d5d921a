/**
 * Texts for selling vouchers and giving services online. Only services with a fixed price qualify,
 * as choose2 says. prolongValidityDate ends with a space so that a number and a unit can follow:
 * "um 6 Monate". The quoted mark "Online kaufbar" is the label in giftVouchers.ts, so the two must
 * stay alike.
 */
export default {
  canActivateEShop: 'Hier schalten Sie den E-Shop ein:',
  frequencies: {
    days: 'Tage',
    months: 'Monate',
  },
  index: {
    activate: 'Ausgewählte Leistungen online als Gutschein anbieten:',
    canMakeGiftVoucherBuyableOnline:
      'Ihre Kunden können online die Gutscheine kaufen, die Sie als „Online kaufbar“ markieren, und die unten ausgewählten Leistungen verschenken.',
    choose1: 'Wählen Sie die Leistungen aus, die Ihre Kunden online verschenken können.',
    choose2: 'Nur Leistungen mit festem Preis können online verschenkt werden.',
    month: 'Monate',
    validityTimeOnlineBuyableGiftVoucher: 'Gültigkeit der online gekauften Gutscheine:',
  },
  prolongValidityDate: 'Gültigkeit der ausgewählten Gutscheine verlängern um ',
};
