/**
 * French headings for revenue per cash session; vatExlTotal is the total before tax, shown as
 * 'Total HT'.
 */
export default {
  date: 'Date',
  endDate: 'Fin de session',
  notLoaded: "Les chiffres n'ont pas pu être chargés. Vérifiez la connexion et réessayez.",
  other: 'Autres',
  period: 'Début de session',
  products: 'Produits',
  services: 'Prestations',
  vatExlTotal: 'Total HT',
};
