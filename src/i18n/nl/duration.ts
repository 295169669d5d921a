/**
 * Short Dutch duration patterns; a `duration` of 2 gives "2 u" or "2 min".
 */
export default {
  shortHour: '${duration} u',
  shortMinute: '${duration} min',
};
