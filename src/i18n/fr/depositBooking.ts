/**
 * Labels the deposit of a booking in French.
 */
export default {
  label: 'Acompte',
};
