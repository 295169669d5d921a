export default {
  failed: 'Der Verkauf konnte nicht gespeichert werden. Bitte versuchen Sie es erneut.',
  notKept: 'Der Speicher des Tablets ist voll: Der Verkauf wurde nicht gespeichert.',
};
