/**
 * Supplies the French label for taking payment, as a bare string rather than an object of keys.
 */
export default 'Encaisser';
