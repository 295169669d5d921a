/**
 * Tells users in Dutch that appointments before 1 September 2019 are temporarily unavailable.
 */
export default {
  appointementsNotAvailable: 'Afspraken van vóór 1 september 2019 zijn om prestatieredenen tijdelijk niet beschikbaar.',
};
