/**
 * German texts of the account menu; language and version hold placeholders in ordinary quotes, so
 * they reach the table unfilled.
 */
export default {
  connected: 'Verbunden',
  cookiePolicy: 'Cookie-Richtlinie',
  deconnected: 'Nicht verbunden',
  helpCenter: 'Hilfe-Center',
  language: 'Sprache: ${language}',
  privacyPolicy: 'Datenschutzerklärung',
  seeGTS: 'Nutzungsbedingungen für das Kartenterminal',
  seeMyPage: 'Meine Seite ansehen',
  seeTCU: 'Nutzungsbedingungen',
  title: 'Kontomenü',
  version: 'Version ${appVersion}',
};
