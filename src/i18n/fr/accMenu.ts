/**
 * Words the French account menu: online state, language, version and links to help and legal
 * pages. The strings use ordinary quotes, so JavaScript leaves ${language} and ${appVersion} as
 * text to be replaced later; a translation has to keep those names exactly.
 */
export default {
  connected: 'En ligne',
  cookiePolicy: 'Politique de cookies',
  deconnected: 'Hors ligne',
  helpCenter: "Centre d'aide",
  language: 'Langue : ${language}',
  privacyPolicy: 'Politique de confidentialité',
  seeGTS: 'Conditions du terminal de paiement',
  seeMyPage: 'Voir ma page Brivane',
  seeTCU: "Conditions générales d'utilisation",
  title: 'Menu du compte',
  version: 'Version ${appVersion}',
};
