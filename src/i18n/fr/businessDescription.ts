/**
 * Words the French page for editing the salon's public description. The user learns before saving
 * that the text goes through moderation, and pendingMessage gives a wait of up to 48 hours. That
 * figure is written into the sentence, so a different delay means editing the text.
 */
export default {
  form: { label: 'Votre texte' },
  pageDescription1: 'Vous pouvez modifier ci-dessous la section à-propos de votre page Brivane.',
  pageDescription2: 'Ce texte sera soumis à modération.',
  pageSubtitle: 'Modifier la section à-propos de ma page Brivane',
  pageTitle: 'À-propos',
  pendingMessage: 'Votre texte est en attente de modération : cela peut prendre 48 h.',
  success: {
    toast: {
      text: 'La modification de votre section à-propos a bien été effectuée.',
      title: 'Modification effectuée',
    },
  },
};
