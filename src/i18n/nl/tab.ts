export default {
  ADMIN_MENU: 'Instellingen',
  CALENDAR: 'Agenda',
  CUSTOMERS_ADMIN: 'Klanten',
  POS: 'Kassa',
  POS_UPSELL: 'Kassa',
};
