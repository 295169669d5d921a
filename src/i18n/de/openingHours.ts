/**
 * Texts for opening hours, booking deadlines and exceptions. The calendar's display hours are a
 * separate setting: they leave the public page and online booking alone and, if not given, run
 * from the earliest opening to the latest closing, so days of 8 to 18 and 10 to 20 give 8 to 20.
 * soonest is where the booking window opens, latest where it closes, and cancellation has its own
 * limit. Day keys are English abbreviations, values German: Su gives "So", Th gives "Do".
 * MAX_DELAY_ERROR writes the 5-month limit into its text, so another limit needs another wording.
 */
export default {
  addRange: 'Öffnungszeit hinzufügen',
  app: 'Zeiten im Terminkalender',
  appInfo:
    'Legen Sie fest, von wann bis wann Ihr Terminkalender den Tag zeigt. Diese Zeiten stehen nicht auf Ihrer öffentlichen Seite und ändern nichts an der Onlinebuchung. Ohne eine Angabe reichen sie von der frühesten Öffnung bis zur spätesten Schließung des Salons.',
  appInfoLabels: {
    from: 'Kalender anzeigen von',
    to: 'bis',
  },
  bookingDelays: {
    examples: {
      cancellation: 'Beispiel: Einen Termin am ${start} kann ein Kunde bis zum ${cancellationEx} absagen',
      latest: 'Beispiel: Einen Termin am ${start} kann ein Kunde bis zum ${latestEx} buchen',
      soonest: 'Beispiel: Einen Termin am ${start} kann ein Kunde ab dem ${soonestEx} buchen',
    },
    labels: {
      asSoonAs: 'Frühestens',
      before: 'vor dem Termin',
      till: 'Bis',
      tillLastMinute: 'Bis unmittelbar vor dem Termin',
    },
    titles: {
      book: 'Fristen für Onlinebuchungen',
      cancel: 'Fristen für Onlineabsagen',
      latest: 'Ein Kunde kann online buchen:',
      latestCancel: 'Ein Kunde kann seinen Termin online absagen:',
      soonest: 'Ein Kunde kann online buchen:',
    },
  },
  closedWarning: 'Onlinebuchung ausgeschaltet',
  covid: {
    closed: 'Geschlossen',
    opened: 'Offen',
  },
  days: {
    long: {
      Fr: 'Freitag',
      Mo: 'Montag',
      Sa: 'Samstag',
      Su: 'Sonntag',
      Th: 'Donnerstag',
      Tu: 'Dienstag',
      We: 'Mittwoch',
    },
    short: {
      Fr: 'Fr',
      Mo: 'Mo',
      Sa: 'Sa',
      Su: 'So',
      Th: 'Do',
      Tu: 'Di',
      We: 'Mi',
    },
  },
  delays: 'Fristen für Onlinetermine',
  errors: {
    INVALID_RANGE_ERROR: 'Geben Sie gültige Öffnungszeiten ein',
    MAX_DELAY_ERROR: 'Termine können höchstens 5 Monate im Voraus gebucht werden',
    MISSING_HOUR_ERROR: 'Geben Sie alle Uhrzeiten ein',
    MISSING_QUANTITY_ERROR: 'Geben Sie eine Frist ein',
    ORDER_ERROR: 'Geben Sie die Öffnungszeiten der Reihe nach ein',
    OVERLAPPING_RANGES_ERROR: 'Geben Sie gültige Öffnungszeiten ein',
  },
  exception: {
    fromTo: 'Vom ${from} bis zum ${to}',
    on: 'Am ${day}',
  },
  exceptions: 'Abweichende Öffnungszeiten',
  exceptionsInfo: 'Legen Sie fest, an welchen Tagen Ihr Salon ausnahmsweise öffnet oder schließt',
  onlineAppointmentsStatus: 'Onlinebuchung',
  regular: 'Öffnungszeiten des Salons',
  regularInfo: 'Wählen Sie die Tage, an denen Ihr Salon öffnet',
  regularText: 'Verwalten Sie die Öffnungszeiten Ihres Salons',
  regularTextWithAppointments: 'Verwalten Sie die Öffnungszeiten Ihres Salons und die Onlinebuchung',
  unsavedChanges: 'Achtung, es gibt ungespeicherte Änderungen',
  warningAttendencesWillBeAffected:
    'Achtung: Mit Ihren Öffnungszeiten können sich auch die Arbeitszeiten Ihrer Mitarbeiter geändert haben',
};
