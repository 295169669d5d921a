export default {
  cancellationDate: '${day} om ${time}',
  noCancelationWithin30Days: 'De afgelopen 30 dagen is er geen afspraak geannuleerd.',
  listCancelationsWithin30Days: 'Afspraken die de afgelopen 30 dagen zijn geannuleerd',
  emptyTrash: 'Lijst leegmaken',
  confirm: 'Bevestigen',
};
