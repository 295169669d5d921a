/**
 * Exports the short label 'min' as a bare string, not an object.
 */
export default 'min';
