/**
 * Supplies the French prompt to add products or a discount, as a bare string without nested keys.
 */
export default 'Ajouter des produits ou une remise';
