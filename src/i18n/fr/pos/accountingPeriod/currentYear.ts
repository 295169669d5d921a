/**
 * French label for the current year, exported as a bare string without keys.
 */
export default 'Cette année';
