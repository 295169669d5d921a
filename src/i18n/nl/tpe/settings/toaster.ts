/**
 * Dutch messages shown after the settings were saved or could not be.
 */
export default {
  save: {
    success: {
      title: 'De instellingen zijn opgeslagen.',
    },
    error: {
      title: 'Probeer het later opnieuw.',
      description: 'De instellingen konden niet worden opgeslagen.',
    },
  },
};
