/**
 * Words the German result of saving the terminal settings; success has a title alone, while error
 * adds a description.
 */
export default {
  save: {
    success: {
      title: 'Die Einstellungen sind gespeichert.',
    },
    error: {
      title: 'Bitte versuchen Sie es später noch einmal.',
      description: 'Die Einstellungen konnten nicht gespeichert werden.',
    },
  },
};
