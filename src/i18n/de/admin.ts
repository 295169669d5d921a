/**
 * German texts for adding time ranges, picking colours and rejecting wrong clock times. The
 * pattern in de.ts matches this file but not the admin folder, where clock_in_reporting.ts has
 * further keys under content.
 */
export default {
  clock_in_reporting: {
    content: {
      addRange: 'Zeitraum hinzufügen',
    },
  },
  colorPicker: {
    newColors: 'Neue Farben',
    oldColors: 'Alte Farben',
    unavailabilitiesColor: 'Farbe der nicht buchbaren Zeiten',
  },
  openingHoursExceptions: {
    errors: {
      FUTUR_RANGES_ERROR: 'Stempelzeiten dürfen nicht in der Zukunft liegen',
      INVALID_RANGE_ERROR: 'Das Ende muss nach dem Beginn liegen',
      MISSING_HOUR_ERROR: 'Bitte geben Sie alle Uhrzeiten an',
      ORDER_ERROR: 'Bitte geben Sie die Zeiten der Reihe nach an',
      OVERLAPPING_RANGES_ERROR: 'Zwei Zeiträume überschneiden sich',
    },
  },
};
