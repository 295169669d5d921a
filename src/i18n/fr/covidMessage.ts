/**
 * Words the French form for a message shown to clients who book online, right after they choose a
 * time. An active message can't be empty: the error asks to enter one or switch it off. The
 * counter has three forms: 12 gives "12 caractères restants", 1 has its own singular, and 0 says
 * that the limit is reached.
 */
export default {
  errors: {
    MISSING_MESSAGE_ERROR: 'Merci de saisir un message ou de le désactiver',
  },
  info2:
    "Vous pouvez afficher un message personnalisé à vos clients qui prennent rendez-vous en ligne. Ce message apparait juste après le choix de l'horaire du rendez-vous.",
  isActive2: 'Le message est activé sur ma page Brivane',
  isActiveStatus: 'VISIBILITÉ',
  message2: 'MESSAGE',
  remainingChars_one: '1 caractère restant',
  remainingChars_other: '${remaining} caractères restants',
  remainingChars_zero: 'Vous avez atteint la longueur maximale autorisée',
};
