export default {
  success: {
    toast: {
      text: 'Der Abschnitt „Über uns“ wurde erfolgreich geändert.',
      title: 'Änderung gespeichert',
    },
  },
};
