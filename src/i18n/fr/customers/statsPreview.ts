/**
 * Labels the French statistics about clients, with figures on visits, spending and online
 * bookings. The explanation text sets expectations: figures are computed each night, so today's
 * visits count from tomorrow. The newCustomer text defines the term as someone whose first
 * appointment falls in the chosen period. In customers.number the count follows the word, which
 * avoids separate plural forms. The keys revenue and totalRevenue share one wording, so a change
 * to either may need the other.
 */
export default {
  createAccount: 'Création de la fiche',
  customers: {
    number: 'Clients ${count}',
  },
  firstVevent: 'Premier rendez-vous',
  fromTheAgenda: "Depuis l'agenda",
  fromWeb: 'Depuis internet',
  message: {
    newCustomer: 'Un nouveau client est une personne ayant pris un premier rendez-vous dans la période recherchée',
  },
  annualFrequency: 'Visites par an',
  appointementsNumber: 'Rendez-vous',
  averageCart: 'Panier moyen',
  explanation:
    "Les statistiques sont calculées chaque nuit : ce qui se passe aujourd'hui y figurera à partir de demain.",
  onlineAppointements: 'RDV en ligne',
  onlineRate: 'Part en ligne',
  percentageProducts: 'Part produits',
  percentageServices: 'Part prestations',
  product: 'Produit',
  revenue: "Chiffre d'affaires",
  salonAppointements: 'RDV au salon',
  service: 'Prestation',
  total: 'Total',
  totalRevenue: "Chiffre d'affaires",
};
