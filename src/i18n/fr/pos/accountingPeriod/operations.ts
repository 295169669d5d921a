export default {
  cashIn: 'Ventes en espèces',
  finalAmount: 'Montant final',
  initialAmount: 'Montant initial',
  notLoaded: "Les périodes de caisse n'ont pas pu être chargées. Vérifiez la connexion et réessayez.",
  types: {
    adjustment: 'Régu\u00adlarisat°',
    deposit: 'Dépôt en caisse',
    exceptionalWithdrawal: 'Retrait excep\u00adtionnel',
    withdrawal: 'Remise en banque',
  },
  yearAlert: "Cette vue n'est pas disponible par année. Vous pouvez cependant exporter les données.",
};
