/**
 * French message asking to retry a refund once the connection is back.
 */
export default { retryRefund: "La connexion a été interrompue. Merci de réessayer une fois qu'elle sera rétablie." };
