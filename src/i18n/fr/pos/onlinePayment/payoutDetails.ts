/**
 * French error for payout details that fail to load, offering the e-mail export instead.
 */
export default { error: "Le détail n'a pas pu être chargé. Réessayez, ou recevez-le par e-mail avec l'export." };
