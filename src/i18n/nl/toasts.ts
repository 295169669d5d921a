export default {
  paramsSavedTitle: 'Opgeslagen',
  paramsSavedBody: 'Uw wijzigingen zijn verwerkt.',
  appointmentDeletedTitle: 'Afspraak verwijderd',
  prePayedAppointmentDeletedBody: 'De klant krijgt terug wat online betaald was.',
  nullCancelRateAppointmentBody: 'Er zijn geen annuleringskosten: de klant krijgt zijn geld terug.',
  nullNoShowRateAppointmentTitle: 'Klant niet gekomen',
  nullNoShowRateAppointmentBody: 'Er zijn geen kosten: de klant krijgt zijn geld terug.',
  deferredPaymentTitle: {
    paid: 'Termijn geïnd',
    unpaid: 'Als onbetaald gemarkeerd',
    failed: 'De verrichting is niet opgeslagen. Probeer het opnieuw.',
  },
  deferredPaymentBody: {
    paid: 'De betaling staat in de kassa van vandaag.',
    unpaid: 'De resterende termijnen worden niet meer verwacht.',
  },
};
