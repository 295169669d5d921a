/**
 * French message for an export request that failed, suggesting a connection check.
 */
export default 'L’export n’a pas pu être demandé. Vérifiez la connexion et réessayez.';
