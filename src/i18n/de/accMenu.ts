export default {
  connected: 'Verbunden',
  cookiePolicy: 'Cookie-Richtlinie',
  deconnected: 'Nicht verbunden',
  helpCenter: 'Hilfe-Center',
  language: 'Sprache: ${language}',
  privacyPolicy: 'Datenschutzerklärung',
  seeGTS: 'Bedingungen des Kartenterminals',
  seeMyPage: 'Meine Seite ansehen',
  seeTCU: 'Allgemeine Nutzungsbedingungen',
  title: 'Kontomenü',
  version: 'Version ${appVersion}',
};
