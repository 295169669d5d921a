/**
 * Supplies the Dutch label for returning to today's period.
 */
export default {
  today: 'Vandaag',
};
