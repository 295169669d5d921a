/**
 * French notice that SKR 04 has no accounts, leaving SKR 03 or custom ones.
 */
export default "Aucun compte n'est prévu pour le SKR 04. Choisissez le SKR 03 ou vos propres comptes.";
