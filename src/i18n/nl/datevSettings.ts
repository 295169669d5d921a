/**
 * Supplies the Dutch title for the DATEV export settings.
 */
export default {
  title: 'DATEV-export',
};
