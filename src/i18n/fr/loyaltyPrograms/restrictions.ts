/**
 * Lower-case French fragments that read as the end of a phrase, such as 'aux produits'.
 */
export default {
  none: 'non',
  services: 'aux prestations',
  products: 'aux produits',
};
