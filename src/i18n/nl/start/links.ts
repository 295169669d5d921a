export default {
  onlineShopProductsTab: 'Webshop > Producten',
  onlineShopSettingsTabs: 'Webshop > Instellingen',
  cookiePolicy: '',
  gts: '',
  gtsBE: '',
  privacyPolicy: '',
  tcu: '',
  tcuBE: '',
};
