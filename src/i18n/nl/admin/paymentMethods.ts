export default {
  cash: 'Contant',
  creditCard: 'Creditcard',
  debitCard: 'Debetkaart',
  electronicServiceProvider: 'Elektronische betaaldienst',
  none: 'Geen',
  openBalance: 'Openstaand saldo',
  prepaidCard: 'Prepaidkaart',
  voucher: 'Waardebon',
};
