/**
 * Asks the user to repeat a refund once the connection is back.
 */
export default {
  retryRefund: 'Die Verbindung wurde unterbrochen. Bitte versuchen Sie es erneut, sobald sie wieder besteht.',
};
