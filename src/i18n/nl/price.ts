export default {
  label: {
    onQuotation: 'Op aanvraag',
    startingAt: 'vanaf ',
    upTo: 'tot ',
    from: 'van ',
    to: 'tot ',
    inStock: '${number} op voorraad',
  },
};
