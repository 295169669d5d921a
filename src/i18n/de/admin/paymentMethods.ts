/**
 * Names of the payment methods; none is shown as "Andere" (other), not as an absence of payment.
 */
export default {
  cash: 'Bar',
  creditCard: 'Kreditkarte',
  debitCard: 'Debitkarte',
  electronicServiceProvider: 'Online-Zahlungsanbieter',
  none: 'Andere',
  openBalance: 'Offener Saldo (Forderung)',
  prepaidCard: 'Guthabenkarte',
  voucher: 'Gutschein',
};
