/**
 * French names for the period choices, from a day to a custom range.
 */
export default {
  byCustomDate: 'Personnaliser',
  byDay: 'Jour',
  byMonth: 'Mois',
  byWeek: 'Semaine',
  byYear: 'Année',
};
