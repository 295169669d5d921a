/**
 * Dutch wordings for an estimated duration, from under a minute up to fifteen.
 */
export default {
  time: {
    estimateLessThan1Minute: 'minder dan een minuut',
    estimate1To2Minutes: '1 tot 2 minuten',
    estimate2To5Minutes: '2 tot 5 minuten',
    estimate5To15Minutes: '5 tot 15 minuten',
  },
};
