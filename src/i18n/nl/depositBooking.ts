/**
 * Supplies the Dutch label for a booking deposit.
 */
export default {
  label: 'Voorschot',
};
