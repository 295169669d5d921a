/**
 * Words French admin texts for clock-in ranges, calendar colours and errors in entered times. The
 * error codes tell apart problems that look similar: 9:00 to 8:00 is an invalid range, while
 * 9:00–12:00 with 11:00–14:00 is an overlap. The groups clock_in_reporting and
 * openingHoursExceptions also exist as files in the admin folder, with different keys inside
 * content and errors, so check both places before adding a key.
 */
export default {
  clock_in_reporting: {
    content: {
      addRange: 'Ajouter une plage',
    },
  },
  colorPicker: {
    newColors: 'Nouvelles couleurs',
    oldColors: 'Anciennes couleurs',
    unavailabilitiesColor: 'Couleur des indisponibilités',
  },
  openingHoursExceptions: {
    errors: {
      FUTUR_RANGES_ERROR: 'Vous ne pouvez pas ajouter un pointage dans le futur',
      INVALID_RANGE_ERROR: "Merci d'indiquer des heures de fin postérieures aux heures de début",
      MISSING_HOUR_ERROR: 'Merci de renseigner tous les horaires',
      ORDER_ERROR: "Merci de renseigner les horaires de pointage dans l'ordre",
      OVERLAPPING_RANGES_ERROR: 'Attention deux plages horaires se chevauchent',
    },
  },
};
