export default {
  cancellationDate: '${day}, ${time} Uhr',
  noCancelationWithin30Days: 'In den letzten 30 Tagen wurde kein Termin storniert.',
  listCancelationsWithin30Days: 'In den letzten 30 Tagen stornierte Termine',
  emptyTrash: 'Liste leeren',
  confirm: 'Bestätigen',
};
