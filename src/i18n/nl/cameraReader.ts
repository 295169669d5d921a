/**
 * Dutch scanner texts; the refusal message explains that camera access needs permission and an
 * https address.
 */
export default {
  scan: 'Scannen',
  notAllowed:
    'De camera kan niet worden gebruikt. Geef de browser toegang tot de camera; dat kan alleen op een adres dat met https begint.',
};
