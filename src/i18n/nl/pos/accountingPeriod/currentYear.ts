/**
 * Exports a bare Dutch string, not an object, for the current year.
 */
export default 'Dit jaar';
