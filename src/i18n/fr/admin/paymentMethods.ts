export default {
  cash: 'Espèces',
  creditCard: 'Carte de crédit',
  debitCard: 'Carte de débit',
  electronicServiceProvider: 'Prestataire de paiement en ligne',
  none: 'Aucun',
  openBalance: 'Solde ouvert',
  prepaidCard: 'Carte prépayée',
  voucher: "Bon d'achat",
};
