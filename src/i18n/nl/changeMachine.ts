/**
 * Supplies the Dutch label for the total in the change machine texts.
 */
export default {
  total: 'Totaal',
};
