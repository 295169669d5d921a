export default {
  deferredPaymentTitle: {
    paid: 'Termijn geïnd',
    unpaid: 'Als onbetaald gemarkeerd',
    failed: 'De bewerking is niet opgeslagen. Probeer het opnieuw.',
  },
  deferredPaymentBody: {
    paid: 'De betaling staat in de kassa van vandaag.',
    unpaid: 'De resterende termijnen worden niet meer verwacht.',
  },
};
