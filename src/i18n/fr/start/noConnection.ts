export default {
  footer: 'Continuez à travailler : vos modifications sont gardées et partiront dès le retour de la connexion.',
  since: 'Pas de connexion depuis ${minutesSinceLastConnection}',
  stepOne: '1. Vérifiez que le Wi-Fi de la tablette est activé.',
  stepTwo: '2. Débranchez la box Internet, attendez dix secondes, puis rebranchez-la.',
};
