/**
 * Labels French salon and collaborator figures; benefits means services here, not profit.
 */
export default {
  businesses: 'Salon',
  percentage: 'Pénétration en %',
  rythm: 'Rythme',
  business: {
    statistics: 'Chiffres du Salon',
    benefits: 'Prestations',
    collaborator: 'Chiffres collaborateurs',
  },
};
