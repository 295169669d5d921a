/**
 * Keeps the helpCenter entry of the French link texts.
 */
export default {
  helpCenter: '',
};
