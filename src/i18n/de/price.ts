export default {
  label: {
    onQuotation: 'Auf Anfrage',
    startingAt: 'ab',
    upTo: 'bis zu',
    from: 'von',
    to: 'bis',
    inStock: '${number} auf Lager',
  },
};
