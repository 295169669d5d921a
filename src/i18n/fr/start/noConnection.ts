/**
 * Guides the user in French through a lost connection. registerFooter replaces the reassurance of
 * footer with the limits at the till, which can neither take payment nor open or close. since adds
 * no unit, so its value must bring one.
 */
export default {
  footer: 'Continuez à travailler : vos modifications sont gardées et partiront dès le retour de la connexion.',
  registerFooter:
    'Sans connexion, la caisse ne peut ni encaisser, ni être ouverte ou clôturée. Vos autres modifications sont gardées et partiront dès son retour.',
  since: 'Pas de connexion depuis ${minutesSinceLastConnection}',
  stepOne: '1. Vérifiez que le Wi-Fi de la tablette est activé.',
  stepTwo: '2. Débranchez la box Internet, attendez dix secondes, puis rebranchez-la.',
};
