export default {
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
