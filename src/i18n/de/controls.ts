/**
 * Labels for colour, password, time, date and phone controls. hidePassword and showPassword name
 * the action, not the current state.
 */
export default {
  color: 'Farbe',
  hidePassword: 'Passwort verbergen',
  hours: 'Stunden',
  minutes: 'Minuten',
  nextDay: 'Nächster Tag',
  nextMonth: 'Nächster Monat',
  phoneCountry: 'Vorwahl: ${country}',
  previousDay: 'Vorheriger Tag',
  previousMonth: 'Vorheriger Monat',
  removeLastDigit: 'Letzte Ziffer löschen',
  showPassword: 'Passwort anzeigen',
};
