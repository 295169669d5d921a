export default {
  autoTimeError: 'De tijd van uw toestel wordt niet automatisch ingesteld',
  autoTimeErrorSubtitle: 'Schakel automatische datum en tijd in bij de instellingen van het toestel om door te gaan.',
  connectionLost: 'Verbinding verbroken',
  connectionLostDetailsLink: 'Meer informatie',
  connectionLostFat: 'Nog steeds geen verbinding. Uw wijzigingen worden later verzonden.',
  failure: 'Er ging iets mis op dit scherm',
  failureSubtitle: 'Uw gegevens zijn veilig. Laad de app opnieuw om verder te gaan.',
  layerFailure: 'Er ging iets mis in dit venster en het is gesloten',
  layerFailureSubtitle: 'Wat u elders had ingevuld, staat er nog.',
  offlineError: 'U bent offline',
  offlineErrorSubtitle: 'Controleer de internetverbinding van uw toestel.',
  tryAgain: 'Opnieuw proberen',
  unsavedChanges: {
    discard: 'Niet opslaan',
    prompt: 'U heeft niet-opgeslagen wijzigingen',
    save: 'Opslaan',
  },
};
