/**
 * Words the estimated update time in French as four ranges that meet at 1, 2 and 5 minutes and end
 * at 15.
 */
export default {
  time: {
    estimateLessThan1Minute: "moins d'une minute",
    estimate1To2Minutes: 'entre 1 et 2 minutes',
    estimate2To5Minutes: 'entre 2 et 5 minutes',
    estimate5To15Minutes: 'entre 5 et 15 minutes',
  },
};
