/**
 * French heading for an information message.
 */
export default { info: 'Information' };
