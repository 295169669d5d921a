/**
 * Label for the deposit on a booking.
 */
export default {
  label: 'Anzahlung',
};
