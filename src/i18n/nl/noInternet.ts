/**
 * Asks the user in Dutch to retry a refund once the connection returns.
 */
export default { retryRefund: 'De verbinding werd verbroken. Probeer het opnieuw zodra ze hersteld is.' };
