/**
 * Supplies the general Dutch error notice, which names no cause.
 */
export default { general_error: 'Er is een fout opgetreden.' };
