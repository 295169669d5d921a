/**
 * Dutch labels for a revenue chart and its comparison; `NA` marks unassigned figures.
 */
export default {
  NA: 'Niet toegewezen',
  evolution: {
    evolutionTitle: 'Omzetontwikkeling',
    legend: { evolutionComparison: 'Vergelijken - Omzetontwikkeling', evolutionCurrent: 'Omzetontwikkeling' },
  },
};
