/**
 * French texts for the online shop: settings, errors and warnings about what customers cannot see.
 * The alerts come in title and text pairs that describe two different states. The noProduct,
 * noCacProduct and noCasProduct pairs say a feature is on but hidden because it has no products,
 * while the clickAndCollect, delivery and common pairs say it is switched off. Their texts all end
 * in 'dans :', so the place to go has to follow them. missingFees accepts 0, so free delivery is
 * entered as 0 rather than left blank.
 */
export default {
  settings: {
    title: 'Boutique en ligne',
    howItWorks: 'Fonctionnement de votre boutique',
    activateLabel: 'Vos clients commandent et paient en ligne. Choisissez comment ils reçoivent leurs produits :',
    activatePerProduct: 'Choisissez les produits proposés',
    onlineShopBankTransfer:
      'Les commandes sont payées en ligne : leur montant vous est versé avec vos autres paiements en ligne.',
    noOrders: 'Aucune commande pour le moment',
  },
  errors: {
    missingFields: 'Merci de remplir tous les champs de votre phrase de livraison',
    missingFees: "Merci d'indiquer les frais de livraison, ou 0",
    refusedAddress: 'Cette adresse ne peut pas être prévenue. Choisissez-en une autre.',
    notCancelled: "La commande n'a pas pu être annulée. Veuillez réessayer.",
    buyerNotTold: "L'e-mail d'expédition n'a pas pu être envoyé à l'acheteur.",
  },
  alert: {
    noProductTitle: 'Boutique en ligne activée mais masquée',
    noProductText: "Aucun produit n'y est proposé. Activez vos produits dans :",
    noCacProductTitle: 'Click & Collect activé mais masqué',
    noCacProductText: "Aucun produit n'est proposé en Click & Collect. Activez vos produits dans :",
    noCasProductTitle: 'Livraison activée mais masquée',
    noCasProductText: "Aucun produit n'est proposé à la livraison. Activez vos produits dans :",
    clickAndCollectTitle: 'Click & Collect désactivé',
    clickAndCollectText:
      'Vos clients ne peuvent pas retirer leurs commandes au salon. Activez le Click & Collect dans :',
    deliveryTitle: 'Livraison désactivée',
    deliveryText: 'Vos clients ne peuvent pas se faire livrer. Activez la livraison dans :',
    commonTitle: 'Boutique en ligne désactivée',
    commonText: 'Vos clients ne voient aucun de ces produits. Activez la boutique dans :',
  },
};
