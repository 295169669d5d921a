/**
 * Tells the user in French that a product can be searched by name or by barcode.
 */
export default 'Rechercher un produit : nom ou code-barres';
