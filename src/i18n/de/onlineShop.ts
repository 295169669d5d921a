/**
 * Texts for the online shop's settings, errors and alerts. The alerts describe two situations:
 * "aktiviert, aber nicht sichtbar" means that a way of selling is on but no product is offered for
 * it, "deaktiviert" that the way itself is off. Both exist for the whole shop, for collection
 * (noCac, clickAndCollect) and for shipping (noCas, delivery). The alert texts end in a colon, so
 * the place to change the setting can follow. missingFees accepts 0, which keeps free shipping
 * apart from an empty field. buyerNotTold reports a failed email, not a failed order.
 */
export default {
  settings: {
    title: 'Onlineshop',
    howItWorks: 'So funktioniert Ihr Shop',
    activateLabel: 'Ihre Kunden bestellen und bezahlen online. Wählen Sie, wie sie ihre Produkte erhalten:',
    activatePerProduct: 'Wählen Sie die angebotenen Produkte',
    onlineShopBankTransfer:
      'Bestellungen werden online bezahlt: Sie erhalten den Betrag mit Ihren übrigen Onlinezahlungen.',
    noOrders: 'Noch keine Bestellungen',
  },
  errors: {
    missingFields: 'Bitte füllen Sie alle Felder Ihres Versandhinweises aus',
    missingFees: 'Bitte geben Sie die Versandkosten an, oder 0',
    refusedAddress: 'Diese Adresse kann nicht informiert werden. Bitte wählen Sie eine andere.',
    notCancelled: 'Die Bestellung konnte nicht storniert werden. Bitte versuchen Sie es erneut.',
    buyerNotTold: 'Die Versandmail konnte dem Käufer nicht gesendet werden.',
  },
  alert: {
    noProductTitle: 'Onlineshop aktiviert, aber nicht sichtbar',
    noProductText: 'Es wird kein Produkt angeboten. Aktivieren Sie Ihre Produkte unter:',
    noCacProductTitle: 'Click & Collect aktiviert, aber nicht sichtbar',
    noCacProductText: 'Kein Produkt wird zur Abholung angeboten. Aktivieren Sie Ihre Produkte unter:',
    noCasProductTitle: 'Versand aktiviert, aber nicht sichtbar',
    noCasProductText: 'Kein Produkt wird zum Versand angeboten. Aktivieren Sie Ihre Produkte unter:',
    clickAndCollectTitle: 'Click & Collect deaktiviert',
    clickAndCollectText:
      'Ihre Kunden können Bestellungen nicht im Salon abholen. Aktivieren Sie Click & Collect unter:',
    deliveryTitle: 'Versand deaktiviert',
    deliveryText: 'Ihre Kunden können sich nichts zusenden lassen. Aktivieren Sie den Versand unter:',
    commonTitle: 'Onlineshop deaktiviert',
    commonText: 'Ihre Kunden sehen keines dieser Produkte. Aktivieren Sie den Shop unter:',
  },
};
