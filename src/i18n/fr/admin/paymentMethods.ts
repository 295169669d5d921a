/**
 * Names payment methods in French, keeping credit, debit and prepaid cards apart; none reads
 * "Autres", so it appears as a category.
 */
export default {
  cash: 'Espèces',
  creditCard: 'Carte de crédit',
  debitCard: 'Carte de débit',
  electronicServiceProvider: 'Service électronique',
  none: 'Autres',
  openBalance: 'Solde ouvert',
  prepaidCard: 'Carte prépayée',
  voucher: 'Bon',
};
