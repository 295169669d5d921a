/**
 * Texts of the time clock: the staff filter and messages for failed loading or changing.
 */
export default {
  calendars: 'MITARBEITER',
  filter: 'Nach Mitarbeiter filtern',
  notLoaded: 'Die Daten konnten nicht geladen werden',
  notSaved: 'Die Stempelzeiten konnten nicht geändert werden',
};
