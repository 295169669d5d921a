/**
 * Reports in French whether the terminal settings were saved; only the failure has a description
 * besides its title.
 */
export default {
  save: {
    success: {
      title: 'Les réglages ont été sauvegardés avec succès !',
    },
    error: {
      title: 'Veuillez réessayer plus tard !',
      description: 'Une erreur est survenue lors de la sauvegarde des réglages.',
    },
  },
};
