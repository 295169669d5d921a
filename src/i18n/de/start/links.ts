export default {
  onlineShopProductsTab: 'Onlineshop > Produkte',
  onlineShopSettingsTabs: 'Onlineshop > Einstellungen',
  cookiePolicy: '',
  gts: '',
  gtsBE: '',
  privacyPolicy: '',
  tcu: '',
  tcuBE: '',
};
