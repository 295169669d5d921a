/**
 * Holds one general word for informative messages.
 */
export default { info: 'Information' };
