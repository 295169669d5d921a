/**
 * French help for managing and importing photos. handle stops at 'cliquez' and here supplies the
 * next word, so they read as one sentence.
 */
export default {
  handle: 'Pour gérer vos photos, merci de vous connecter à votre espace Brivane depuis votre ordinateur ou cliquez',
  here: 'ici',
  howToUseHeader: 'Comment importer des photos ?',
  howToUseTextTab:
    "Pour importer vos propres photos, veuillez vous rendre sur l'application mobile dans la section “Importer des photos”.",
};
