export default {
  cash: 'Bar',
  creditCard: 'Kreditkarte',
  debitCard: 'Debitkarte',
  electronicServiceProvider: 'Elektronischer Zahlungsdienstleister',
  none: 'Keine',
  openBalance: 'Offener Betrag',
  prepaidCard: 'Guthabenkarte',
  voucher: 'Gutschein',
};
