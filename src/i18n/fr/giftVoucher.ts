/**
 * French texts for making gift cards and services buyable online and for extending the validity of
 * selected cards. prolongValidityDate ends with a space so that a duration can follow; trimming it
 * would join the words. choose2 states the rule that a service needs a fixed price to be offered.
 */
export default {
  canActivateEShop: 'Vous pouvez activer le module eshop en cochant la case ci-dessous :',
  frequencies: {
    days: 'jours',
    months: 'mois',
  },
  index: {
    activate: 'Rendre les prestations sélectionnées achetables en ligne comme cartes cadeaux :',
    canMakeGiftVoucherBuyableOnline:
      'Vos clients peuvent acheter en ligne les cartes cadeaux que vous marquez « Achetable en ligne », et offrir les prestations choisies plus bas.',
    choose1: 'Choisissez les prestations que vos clients peuvent offrir en ligne.',
    choose2: 'Seules les prestations avec un prix fixe peuvent être offertes en ligne.',
    month: 'mois',
    validityTimeOnlineBuyableGiftVoucher: 'Durée de validité des cartes cadeaux achetées en ligne :',
  },
  prolongValidityDate: 'Prolonger la date de validité des cartes sélectionnées de ',
};
