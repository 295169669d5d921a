export default {
  paramsSavedTitle: 'Gespeichert',
  paramsSavedBody: 'Ihre Änderungen wurden übernommen.',
  appointmentDeletedTitle: 'Termin gelöscht',
  prePayedAppointmentDeletedBody: 'Der Kunde erhält zurück, was er online bezahlt hat.',
  nullCancelRateAppointmentBody: 'Es fällt keine Stornogebühr an: Der Kunde erhält sein Geld zurück.',
  nullNoShowRateAppointmentTitle: 'Kunde nicht erschienen',
  nullNoShowRateAppointmentBody: 'Es fällt keine Gebühr an: Der Kunde erhält sein Geld zurück.',
  deferredPaymentTitle: {
    paid: 'Rate kassiert',
    unpaid: 'Als Ausfall markiert',
    failed: 'Der Vorgang wurde nicht gespeichert. Bitte versuchen Sie es erneut.',
  },
  deferredPaymentBody: {
    paid: 'Die Zahlung ist in der heutigen Kasse verbucht.',
    unpaid: 'Die offenen Raten werden nicht mehr erwartet.',
  },
};
