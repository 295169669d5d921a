/**
 * Lowercase Dutch scope names, fit for use inside a sentence; `none` means everything.
 */
export default {
  none: 'alles',
  services: 'diensten',
  products: 'producten',
};
