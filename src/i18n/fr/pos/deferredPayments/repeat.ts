/**
 * French label for how often a deferred payment repeats.
 */
export default 'Fréquence';
