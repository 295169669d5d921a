/**
 * Exports the Dutch export label directly as a string.
 */
export default 'Exporteren';
