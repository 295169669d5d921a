/**
 * Dutch message for an export request that failed, advising a retry.
 */
export default 'De export kon niet worden aangevraagd. Controleer de verbinding en probeer het opnieuw.';
