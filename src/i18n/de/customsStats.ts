/**
 * Labels for salon and staff figures; benefits is worded as services, not as profit.
 */
export default {
  businesses: 'Salon',
  percentage: 'Frequenz in %',
  rythm: 'Rhythmus',
  business: {
    statistics: 'Zahlen des Salons',
    benefits: 'Dienstleistungen',
    collaborator: 'Zahlen der Mitarbeiter',
  },
};
