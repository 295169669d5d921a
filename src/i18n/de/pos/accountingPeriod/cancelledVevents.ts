export default {
  calendarName: 'Kalender',
  start: 'Termin',
  customerName: 'Kunde',
  isInternet: 'Online gebucht',
  createdAt: 'Erstellt',
  deletedAt: 'Storniert',
  dbyPro: 'Vom Kunden storniert',
  reactivate: 'Wiederherstellen',
};
