/**
 * Labels the French analysis of a salon's clients over a period: active, new and lost clients,
 * visits, turnover and return rates. Services and product sales are counted apart, so benefits and
 * turnover refer to services and the sales group to products; both turnovers include tax. Return
 * rates are split by first, second and third visit. The frequenciesNames run from most to least
 * frequent, where byDays means every 15 days and onceAYear once a year. Walk-in clients are
 * excluded from the new-client count and the distribution, as the labels say.
 */
export default {
  customers: 'Nombre de clients du fichier :',
  activeCustomers: 'Nombre de clients actifs dans la période :',
  benefits: 'Nombre de visites prestations dans la période :',
  turnover: "Chiffre d'affaires Prestations TTC :",
  sales: {
    turnover: "Chiffre d'affaires Vente TTC :",
    visits: 'Nombre de visites avec Vente :',
  },
  newCustomers: 'Nouveaux Client (Hors Clients de passages)',
  newCustomersPercentage: '% Nouveaux Client:',
  turnRate: {
    firstVisit: 'Taux de retour 1ère visite',
    secondVisit: 'Taux de retour 2ème visite',
    thirdVisit: 'Taux de retour 3ème visite',
  },
  lostCustomers: '% Clients Perdus',
  distribution: 'Répartition des clients au regard de la fréquentation pour la période (Hors clients de passages)',
  attendance: 'Fréquentation',
  visits: 'Visites',
  frequenciesNames: {
    byDays: 'Tous les 15 jours',
    byMonths: 'Tous les Mois',
    everyTwoMonths: 'Tous les 2 Mois',
    everyThreeMonths: 'Tous les 3 Mois',
    everySixMonths: 'Tous les 6 Mois',
    onceAYear: '1 fois par An',
  },
};
