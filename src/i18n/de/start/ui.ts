export default {
  autoTimeError: 'Die Uhrzeit Ihres Geräts wird nicht automatisch eingestellt',
  autoTimeErrorSubtitle:
    'Schalten Sie in den Geräteeinstellungen „Datum und Uhrzeit automatisch“ ein, um fortzufahren.',
  connectionLost: 'Verbindung unterbrochen',
  connectionLostDetailsLink: 'Mehr erfahren',
  connectionLostFat: 'Noch immer keine Verbindung. Ihre Änderungen werden später übertragen.',
  failure: 'Auf diesem Bildschirm ist ein Fehler aufgetreten',
  failureSubtitle: 'Ihre Daten sind sicher. Laden Sie die App neu, um fortzufahren.',
  notSaved: 'Ihre Änderungen konnten nicht gespeichert werden',
  layerFailure: 'In diesem Fenster ist ein Fehler aufgetreten, es wurde geschlossen',
  layerFailureSubtitle: 'Ihre übrigen Eingaben sind noch da.',
  offlineError: 'Sie sind offline',
  offlineErrorSubtitle: 'Prüfen Sie die Internetverbindung Ihres Geräts.',
  settingsFault: {
    noJson: 'Die Datei ist kein gültiges JSON: Die Konsole des Browsers sagt, warum.',
    part: '„${part}“ fehlt oder ist ungültig.',
    title: 'Die Einstellungen von BrivanePro (settings.json) können nicht verwendet werden',
  },
  tryAgain: 'Erneut versuchen',
  unsavedChanges: {
    discard: 'Nicht speichern',
    prompt: 'Es gibt ungespeicherte Änderungen',
    save: 'Speichern',
  },
};
