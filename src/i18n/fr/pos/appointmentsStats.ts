/**
 * French texts for recently cancelled appointments; the 30 days are written into the strings, so a
 * different period means editing them.
 */
export default {
  cancellationDate: '${day} à ${time}',
  noCancelationWithin30Days: 'Aucun rendez-vous n’a été annulé au cours des 30 derniers jours.',
  listCancelationsWithin30Days: 'Rendez-vous annulés au cours des 30 derniers jours',
  emptyTrash: 'Vider la liste',
  confirm: 'Confirmer',
};
