/**
 * Dutch labels for salon and employee statistics, including reach as a percentage.
 */
export default {
  businesses: 'Salon',
  percentage: 'Bereik in %',
  rythm: 'Ritme',
  business: {
    statistics: 'Cijfers van het salon',
    benefits: 'Diensten',
    collaborator: 'Cijfers per medewerker',
  },
};
