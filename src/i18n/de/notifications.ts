/**
 * General error text that names no cause.
 */
export default { general_error: 'Es ist ein Fehler aufgetreten.' };
