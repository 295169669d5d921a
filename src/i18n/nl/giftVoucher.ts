/**
 * Dutch texts for selling gift vouchers online and extending their validity. Services can be given
 * as gifts only when they have a fixed price. The extension text ends in a space so an amount and
 * unit can follow, as in "verlengen met 30 dagen"; without the space the number would stick to
 * "met".
 */
export default {
  canActivateEShop: 'Hier schakelt u de e-shop in:',
  frequencies: {
    days: 'dagen',
    months: 'maanden',
  },
  index: {
    activate: 'Geselecteerde diensten online als cadeaubon aanbieden:',
    canMakeGiftVoucherBuyableOnline:
      'Uw klanten kunnen online de cadeaubonnen kopen die u als “Online te koop” markeert, en de hieronder gekozen diensten cadeau doen.',
    choose1: 'Kies de diensten die uw klanten online cadeau kunnen doen.',
    choose2: 'Alleen diensten met een vaste prijs kunnen online cadeau worden gedaan.',
    month: 'maanden',
    validityTimeOnlineBuyableGiftVoucher: 'Geldigheid van cadeaubonnen die online gekocht zijn:',
  },
  prolongValidityDate: 'Geldigheid van de geselecteerde cadeaubonnen verlengen met ',
};
