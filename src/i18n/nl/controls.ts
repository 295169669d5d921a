/**
 * Dutch labels for input controls such as date steppers, a colour picker, a password toggle, a
 * phone country choice and a digit eraser.
 */
export default {
  color: 'Kleur',
  hidePassword: 'Wachtwoord verbergen',
  hours: 'Uren',
  minutes: 'Minuten',
  nextDay: 'Volgende dag',
  nextMonth: 'Volgende maand',
  phoneCountry: 'Landnummer: ${country}',
  previousDay: 'Vorige dag',
  previousMonth: 'Vorige maand',
  removeLastDigit: 'Laatste cijfer wissen',
  showPassword: 'Wachtwoord tonen',
};
