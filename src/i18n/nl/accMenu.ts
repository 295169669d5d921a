export default {
  connected: 'Verbonden',
  cookiePolicy: 'Cookiebeleid',
  deconnected: 'Niet verbonden',
  helpCenter: 'Helpcentrum',
  language: 'Taal: ${language}',
  privacyPolicy: 'Privacybeleid',
  seeGTS: 'Voorwaarden van de betaalterminal',
  seeMyPage: 'Mijn pagina bekijken',
  seeTCU: 'Algemene gebruiksvoorwaarden',
  title: 'Accountmenu',
  version: 'Versie ${appVersion}',
};
