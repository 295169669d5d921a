/**
 * French headings for a list of cancelled appointments, with a label for reactivating one.
 */
export default {
  calendarName: 'Agendas',
  start: 'Rendez-vous',
  customerName: 'Client',
  isInternet: 'Réservé en ligne',
  createdAt: 'Créé',
  deletedAt: 'Annulé',
  dbyPro: 'Annulé par le client',
  reactivate: 'Réactiver',
};
