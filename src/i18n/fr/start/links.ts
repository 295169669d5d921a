/**
 * Names two online shop tabs in French as menu paths, with > between the menu and its tab.
 */
export default {
  onlineShopProductsTab: 'Boutique en ligne > Produits',
  onlineShopSettingsTabs: 'Boutique en ligne > Réglages',
  cookiePolicy: '',
  gts: '',
  gtsBE: '',
  privacyPolicy: '',
  tcu: '',
  tcuBE: '',
};
