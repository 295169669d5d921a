/**
 * Titles the management of the DATEV export in French.
 */
export default {
  title: 'Gestion export DATEV',
};
