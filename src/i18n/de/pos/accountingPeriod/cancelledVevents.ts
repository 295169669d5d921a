export default {
  calendarName: 'Kalender',
  start: 'Termin',
  customerName: 'Kunde',
  isInternet: 'Online gebucht',
  createdAt: 'Erstellt',
  deletedAt: 'Abgesagt',
  dbyPro: 'Vom Kunden abgesagt',
  reactivate: 'Reaktivieren',
};
