/**
 * Dutch texts for filtering clock-in records by employee and reporting failed loads or edits.
 */
export default {
  calendars: 'MEDEWERKERS',
  filter: 'Filteren op medewerker',
  notLoaded: 'De gegevens konden niet worden geladen',
  notSaved: 'De registratie kon niet worden gewijzigd',
};
