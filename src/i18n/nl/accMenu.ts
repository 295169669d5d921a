/**
 * Words the account menu in Dutch. ${language} and ${appVersion} are literal text in these quotes
 * and must keep their names when the wording changes.
 */
export default {
  connected: 'Verbonden',
  cookiePolicy: 'Cookiebeleid',
  deconnected: 'Niet verbonden',
  helpCenter: 'Helpcentrum',
  language: 'Taal: ${language}',
  privacyPolicy: 'Privacybeleid',
  seeGTS: 'Voorwaarden voor de betaalterminal',
  seeMyPage: 'Mijn pagina bekijken',
  seeTCU: 'Gebruiksvoorwaarden',
  title: 'Accountmenu',
  version: 'Versie ${appVersion}',
};
