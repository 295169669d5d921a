/**
 * Gives French fragments for prices and stock. startingAt, upTo, from and to end in a space so
 * that an amount can follow directly.
 */
export default {
  label: {
    onQuotation: 'Sur devis',
    startingAt: 'à partir de ',
    upTo: "jusqu'à ",
    from: 'de ',
    to: 'à ',
    inStock: '${number} en stock',
  },
};
