export default {
  cancelled: 'Geweigerd',
  error: {
    charactersNotAllowed: 'Uw bericht bevat tekens die niet toegestaan zijn (in het rood)',
    dateMin: 'Tussen de aanvraag en de verzending moeten minstens 4 werkuren liggen',
    dayOff: 'Op een feestdag kan geen sms-campagne worden verzonden',
    emptyContent: 'Een bericht kan niet enkel uit de vermelding “STOP SMS NAAR 00000” bestaan',
    sendDateInvalid: 'De verzenddatum is ongeldig',
    sendDateMissing: 'De verzenddatum ontbreekt',
    sendDatePast: 'De verzenddatum ligt in het verleden',
    sendDateWrong:
      'Campagnes kunnen op weekdagen tussen 8 en 20 uur en op zaterdag tussen 10 en 18 uur worden verzonden',
    senderInvalid: 'De afzender mag enkel cijfers en letters zonder accent bevatten',
    senderNoSpace: 'Spaties zijn niet toegestaan',
    senderTooLong: 'De afzender mag hoogstens 11 tekens lang zijn',
    senderTooShort: 'De afzender moet minstens 3 tekens lang zijn',
  },
  failed: {
    loading: 'De campagnes konden niet worden geladen. Controleer de verbinding en probeer het opnieuw.',
    quotation: 'De prijs kon niet worden berekend. Controleer de verbinding en probeer het opnieuw.',
    request: 'Uw aanvraag is niet verzonden. Controleer de verbinding en probeer het opnieuw.',
    status: 'De campagne is niet gewijzigd. Controleer de verbinding en probeer het opnieuw.',
  },
  handle: 'Beheren',
  model: { stopSMS: 'STOP SMS NAAR 00000' },
  planned: 'Gepland',
  smsSend: 'Verzonden: ${smsCount} sms',
  validating: 'Wordt nagekeken',
};
