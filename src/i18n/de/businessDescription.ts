/**
 * Texts for editing the "Über uns" section. The text is checked before publication, so
 * pendingMessage announces a wait of up to 48 hours, while success confirms the change itself.
 */
export default {
  form: { label: 'Ihr Text' },
  pageDescription1: 'Hier ändern Sie den Abschnitt „Über uns“ Ihrer Brivane-Seite.',
  pageDescription2: 'Der Text wird vor der Veröffentlichung geprüft.',
  pageSubtitle: 'Den Abschnitt „Über uns“ meiner Brivane-Seite ändern',
  pageTitle: 'Über uns',
  pendingMessage: 'Ihr Text wird geprüft. Das kann 48 Stunden dauern.',
  success: {
    toast: {
      text: 'Der Abschnitt „Über uns“ wurde geändert.',
      title: 'Änderung gespeichert',
    },
  },
};
