export default {
  cancellationDate: '${day}, ${time}',
  noCancelationWithin30Days: 'In den letzten 30 Tagen wurde kein Termin abgesagt.',
  listCancelationsWithin30Days: 'In den letzten 30 Tagen abgesagte Termine',
  emptyTrash: 'Liste leeren',
  confirm: 'Bestätigen',
};
