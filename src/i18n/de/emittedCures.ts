/**
 * Texts for packages already sold: hiding expired ones, searching by name and extending validity.
 * extends ends with a space so that a number and a unit from frequencies can follow, as in "um 3
 * Monate". In the list, customer means the holder.
 */
export default {
  buttons: {
    showExpired: 'Abgelaufene Beauty-Pakete anzeigen',
    hideExpired: 'Abgelaufene Beauty-Pakete ausblenden',
  },
  errorExtends: 'Bitte geben Sie eine gültige Dauer ein',
  extends: 'Gültigkeit der ausgewählten Beauty-Pakete verlängern um ',
  frequencies: {
    days: 'Tage',
    months: 'Monate',
  },
  search: {
    placeholder: 'Nach Namen suchen',
  },
  listView: {
    select: {
      label: 'Auswählen',
    },
    name: {
      label: 'Name',
    },
    quantity: {
      label: 'Verbleibende Behandlungen',
    },
    puchaseDate: {
      label: 'Kaufdatum',
    },
    expiredOrDeleted: {
      label: 'Gültig bis',
    },
    customer: {
      label: 'Name des Inhabers',
    },
  },
};
