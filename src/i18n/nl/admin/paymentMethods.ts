/**
 * Maps payment method keys to Dutch names; `none` reads "Andere" (other), not "no payment".
 */
export default {
  cash: 'Contant',
  creditCard: 'Kredietkaart',
  debitCard: 'Debetkaart',
  electronicServiceProvider: 'Elektronische betaaldienst',
  none: 'Andere',
  openBalance: 'Openstaand saldo',
  prepaidCard: 'Prepaidkaart',
  voucher: 'Waardebon',
};
