/**
 * Words four German duration estimates, from under one minute up to 15; neighbouring ranges share
 * their end value, such as 2 minutes.
 */
export default {
  time: {
    estimateLessThan1Minute: 'weniger als eine Minute',
    estimate1To2Minutes: '1 bis 2 Minuten',
    estimate2To5Minutes: '2 bis 5 Minuten',
    estimate5To15Minutes: '5 bis 15 Minuten',
  },
};
