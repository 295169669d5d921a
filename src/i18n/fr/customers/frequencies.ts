/**
 * Labels the French table of yearly visit frequency by client group, with separate texts for a
 * failed load and a period without data.
 */
export default {
  annualFrequency: 'Fréquence annuelle',
  category: 'Catégories',
  children: 'Enfants',
  errorLoading: 'Erreur. Impossible de charger les données.',
  men: 'Hommes',
  noData: 'Aucune information pour cette période',
  others: 'Autres',
  services: 'Prestations',
  total: 'Total',
  women: 'Femmes',
};
