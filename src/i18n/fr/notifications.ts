/**
 * French text for a general error, giving no cause.
 */
export default { general_error: 'Une erreur est survenue.' };
