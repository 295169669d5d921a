/**
 * French texts for using and printing a gift card in a sale. The errors tell apart a card already
 * paying for this sale, one that is used up, expired or gone, and one restricted to products or
 * services. showVoucherValue writes the euro sign itself, so value must come without a currency:
 * 50 gives 'Valeur : 50 €'.
 */
export default {
  placeholder: 'Numéro de la carte cadeau',
  error: {
    alreadyUsed: 'Cette carte cadeau règle déjà cette vente.',
    amount: 'Cette carte cadeau est entièrement utilisée.',
    isExpired: "Cette carte cadeau n'est plus valable.",
    noneSelected: "Cette carte cadeau n'existe plus.",
    restrict: {
      products: 'Cette carte cadeau ne vaut que pour des produits.',
      services: 'Cette carte cadeau ne vaut que pour des prestations.',
    },
  },
  WithoutTicketVoucher: 'Sans ticket',
  customerTicketMessage: {
    line1: 'À présenter lors de votre visite.',
    line2: 'Merci et à bientôt !',
  },
  label: 'CARTE CADEAU',
  number: 'N° ${codeGiftVoucher}',
  printVoucher: 'Imprimer la carte cadeau',
  showVoucherExpires: "Valable jusqu'au ${expires}",
  showVoucherRandomKey: 'Le numéro de la carte cadeau est ${id}',
  showVoucherRestrict: {
    none: 'Valable sur les produits et les prestations',
    products: 'Valable sur les produits',
    services: 'Valable sur les prestations',
  },
  showVoucherValue: 'Valeur : ${value} €',
  voucherNullAmount: 'La carte cadeau ${id} est entièrement utilisée',
};
