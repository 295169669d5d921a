/**
 * Holds the Dutch locale's entry for the help centre link.
 */
export default {
  helpCenter: '',
};
