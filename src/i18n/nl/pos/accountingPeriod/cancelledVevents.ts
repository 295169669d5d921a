export default {
  calendarName: "Agenda's",
  start: 'Afspraak',
  customerName: 'Klant',
  isInternet: 'Online geboekt',
  createdAt: 'Gemaakt',
  deletedAt: 'Geannu\u00adleerd',
  dbyPro: 'Door de klant geannu\u00adleerd',
  reactivate: 'Herstellen',
};
