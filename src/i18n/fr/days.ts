/**
 * Shortens French weekdays to one letter; Tuesday and Wednesday are both "M", so the letter can't
 * identify a day.
 */
export default {
  veryShort: {
    monday: 'L',
    tuesday: 'M',
    wednesday: 'M',
    thursday: 'J',
    friday: 'V',
    saturday: 'S',
    sunday: 'D',
  },
};
