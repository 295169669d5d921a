/**
 * Supplies the Dutch heading for an informational message.
 */
export default { info: 'Informatie' };
