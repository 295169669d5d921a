export default {
  ADMIN_MENU: 'Einstellungen',
  CALENDAR: 'Kalender',
  CUSTOMERS_ADMIN: 'Kunden',
  POS: 'Kasse',
  POS_UPSELL: 'Kasse',
};
