/**
 * Dutch texts for running a web shop with salon pickup and delivery. The alerts come in title and
 * text pairs and separate two situations: an option that is active but hidden because no product
 * uses it, and an option that is switched off. `noCac` concerns pickup, `noCas` delivery, and
 * `common` the whole shop. Each alert text ends in a colon, so the place to change the setting
 * should follow it. The shipping fee error accepts 0, which means that free delivery must be
 * entered explicitly and not left empty.
 */
export default {
  settings: {
    title: 'Webshop',
    howItWorks: 'Zo werkt uw webshop',
    activateLabel: 'Uw klanten bestellen en betalen online. Kies hoe ze hun producten krijgen:',
    activatePerProduct: 'Kies de aangeboden producten',
    onlineShopBankTransfer:
      'Bestellingen worden online betaald: u krijgt het bedrag samen met uw andere online betalingen.',
    noOrders: 'Nog geen bestellingen',
  },
  errors: {
    missingFields: 'Vul alle velden van uw leveringszin in',
    missingFees: 'Vul de verzendkosten in, of 0',
    refusedAddress: 'Dit adres kan geen bericht krijgen. Kies een ander.',
    notCancelled: 'De bestelling kon niet worden geannuleerd. Probeer het opnieuw.',
    buyerNotTold: 'De verzendmail kon niet naar de koper worden gestuurd.',
  },
  alert: {
    noProductTitle: 'Webshop geactiveerd maar verborgen',
    noProductText: 'Er wordt geen product aangeboden. Activeer uw producten in:',
    noCacProductTitle: 'Click & Collect geactiveerd maar verborgen',
    noCacProductText: 'Geen enkel product kan worden afgehaald. Activeer uw producten in:',
    noCasProductTitle: 'Levering geactiveerd maar verborgen',
    noCasProductText: 'Geen enkel product wordt geleverd. Activeer uw producten in:',
    clickAndCollectTitle: 'Click & Collect gedeactiveerd',
    clickAndCollectText: 'Uw klanten kunnen hun bestelling niet in het salon afhalen. Activeer Click & Collect in:',
    deliveryTitle: 'Levering gedeactiveerd',
    deliveryText: 'Uw klanten kunnen niets laten leveren. Activeer de levering in:',
    commonTitle: 'Webshop gedeactiveerd',
    commonText: 'Uw klanten zien geen van deze producten. Activeer de webshop in:',
  },
};
