/**
 * Texts for managing staff calendars: the calendar branch is about a single one, the set branch
 * about the list and its groups. creationTakesTime and notCreated describe different outcomes: the
 * first says that a slow creation is still under way and the calendar will appear, the second that
 * it failed and should be tried again. The attendance button texts stand in calendars/calendar.ts
 * with the same wording, so change both together.
 */
export default {
  addPictures: 'Fotos Ihrer Mitarbeiter fügen Sie in Ihrem Online-Bereich hinzu.',
  calendar: {
    buttons: {
      openAttendances: 'Arbeitszeiten',
      closeAttendances: 'Arbeitszeiten schließen',
      clockIn: 'Stempeln',
    },
    creationTakesTime: 'Das Anlegen dauert länger als erwartet. Der Kalender erscheint, sobald er fertig ist.',
    errors: {
      missingName: 'Bitte geben Sie einen Namen ein.',
    },
    labels: {
      collaboratorCode: 'Mitarbeitercode',
      color: 'Farbe',
      name: 'Name',
      services: 'Leistungen',
      visibility: 'Sichtbarkeit',
      webHiddenForPros: 'Nicht für Onlinebuchungen anbieten',
    },
    noOfflineCreation: 'Ohne Internetverbindung kann kein Kalender angelegt werden.',
    notCreated: 'Der Kalender konnte nicht angelegt werden. Bitte versuchen Sie es erneut.',
    placeholder: {
      collaboratorCode: 'Code von Ihrer Marke',
    },
  },
  clickHere: 'Hier klicken',
  collaboratorsPicture: 'Fotos der Mitarbeiter',
  set: {
    buttons: {
      addNewCalendar: 'Kalender hinzufügen',
      hideDeleted: 'Gelöschte Einträge ausblenden',
      showDeleted: 'Gelöschte Einträge anzeigen',
      sort: 'Kalender sortieren',
      sortSets: 'Gruppen sortieren',
      synchroPartners: 'Partner synchronisieren',
    },
    errors: {
      missingName: 'Bitte geben Sie einen Namen ein.',
    },
    labels: {
      color: 'Farbe',
      name: 'Name',
    },
  },
};
