export default {
  NA: 'Nicht zugeteilt',
  evolution: {
    evolutionTitle: 'Umsatzentwicklung',
    legend: { evolutionComparison: 'Vergleich - Umsatzentwicklung', evolutionCurrent: 'Umsatzentwicklung' },
  },
};
