export default {
  calendarName: "Agenda's",
  start: 'Afspraak',
  customerName: 'Klant',
  isInternet: 'Online geboekt',
  createdAt: 'Gemaakt',
  deletedAt: 'Geannuleerd',
  dbyPro: 'Door de klant geannuleerd',
  reactivate: 'Herstellen',
};
