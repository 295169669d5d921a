/**
 * Dutch texts for managing employee calendars and the categories that group them. The `calendar`
 * branch covers a single calendar and `set` covers the list and its categories, which is why both
 * carry their own name, colour and missing-name texts. Creation has three separate messages: slow
 * but still under way, impossible without a connection, and failed so the user should retry.
 * Keeping the slow case distinct from failure matters, because a user told to retry could create a
 * second calendar.
 */
export default {
  addPictures: "Foto's van uw medewerkers voegt u toe in uw professionele omgeving.",
  calendar: {
    buttons: {
      openAttendances: 'Werktijden',
      closeAttendances: 'Werktijden sluiten',
      clockIn: 'Prikklok',
    },
    creationTakesTime: 'Het aanmaken duurt langer dan verwacht. De agenda verschijnt zodra hij klaar is.',
    errors: {
      missingName: 'Vul een naam in.',
    },
    labels: {
      collaboratorCode: 'Medewerkerscode',
      color: 'Kleur',
      name: 'Naam',
      services: 'Diensten',
      visibility: 'Zichtbaarheid',
      webHiddenForPros: 'Niet aanbieden voor online boekingen',
    },
    noOfflineCreation: 'Zonder internetverbinding kan er geen agenda worden aangemaakt.',
    notCreated: 'De agenda kon niet worden aangemaakt. Probeer het opnieuw.',
    placeholder: {
      collaboratorCode: 'Code van uw merk',
    },
  },
  clickHere: 'Klik hier',
  collaboratorsPicture: "Foto's van medewerkers",
  set: {
    buttons: {
      addNewCalendar: 'Agenda toevoegen',
      hideDeleted: 'Verwijderde items verbergen',
      showDeleted: 'Verwijderde items tonen',
      sort: "Agenda's sorteren",
      sortSets: 'Categorieën sorteren',
      synchroPartners: 'Partners synchroniseren',
    },
    errors: {
      missingName: 'Vul een naam in.',
    },
    labels: {
      color: 'Kleur',
      name: 'Naam',
    },
  },
};
