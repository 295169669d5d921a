/**
 * Short durations with the unit after the number: 45 gives "45 min", 2 gives "2 h".
 */
export default { shortMinute: '${duration} min', shortHour: '${duration} h' };
