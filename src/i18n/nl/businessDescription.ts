/**
 * Dutch texts for editing a salon's "Over ons" section. The wording separates saving from
 * publication: the toast confirms the change, while the pending message says the text is being
 * checked, which can take 48 hours.
 */
export default {
  form: { label: 'Uw tekst' },
  pageDescription1: 'Hier wijzigt u het deel “Over ons” van uw Brivane-pagina.',
  pageDescription2: 'De tekst wordt eerst nagelezen.',
  pageSubtitle: 'Het deel “Over ons” van mijn Brivane-pagina wijzigen',
  pageTitle: 'Over ons',
  pendingMessage: 'Uw tekst wordt nagelezen. Dat kan 48 uur duren.',
  success: {
    toast: {
      text: 'Het deel “Over ons” is gewijzigd.',
      title: 'Wijziging opgeslagen',
    },
  },
};
