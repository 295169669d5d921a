/**
 * French prompt for the first cash drawer opening, asking for the counted amount.
 */
export default 'Ouvrez votre caisse pour la première fois : comptez les espèces et indiquez le montant.';
