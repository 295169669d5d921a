/**
 * Words admin screens in Dutch: clock-in reports, colours and opening hour exceptions. The errors
 * spell out the rules for time ranges: every time filled in, end after start, in order, without
 * overlap and not in the future.
 */
export default {
  clock_in_reporting: {
    content: {
      addRange: 'Tijdvak toevoegen',
    },
  },
  colorPicker: {
    newColors: 'Nieuwe kleuren',
    oldColors: 'Oude kleuren',
    unavailabilitiesColor: 'Kleur van niet-boekbare tijden',
  },
  openingHoursExceptions: {
    errors: {
      FUTUR_RANGES_ERROR: 'U kunt geen registratie in de toekomst toevoegen',
      INVALID_RANGE_ERROR: 'De eindtijd moet na de begintijd liggen',
      MISSING_HOUR_ERROR: 'Vul alle tijden in',
      ORDER_ERROR: 'Vul de tijden op volgorde in',
      OVERLAPPING_RANGES_ERROR: 'Twee tijdvakken overlappen elkaar',
    },
  },
};
