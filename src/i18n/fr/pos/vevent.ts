/**
 * French label marking an appointment as paid.
 */
export default { paid: 'Payé' };
