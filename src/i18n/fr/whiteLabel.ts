/**
 * Directs the user in French to website management; manageText1 ends in a space because
 * manageText2 completes its sentence.
 */
export default {
  manageText1:
    'Pour gérer votre site Internet, merci de vous connecter à votre espace Brivane depuis votre ordinateur ou cliquez ',
  manageText2: 'ici',
};
