/**
 * Explains in Dutch that a year of transactions must be exported and arrives by email.
 */
export default {
  over1Month: 'De transacties van een jaar worden hier niet getoond. Exporteer ze om ze per e-mail te ontvangen.',
};
