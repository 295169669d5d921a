/**
 * Names the main tabs in French. POS and POS_UPSELL share one label, so the two tabs read alike.
 */
export default {
  ADMIN_MENU: 'Paramètres',
  CALENDAR: 'Agenda',
  CUSTOMERS_ADMIN: 'Clients',
  POS: 'Caisse',
  POS_UPSELL: 'Caisse',
};
