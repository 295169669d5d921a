/**
 * French texts for the revenue trend and its comparison; NA labels unassigned figures.
 */
export default {
  NA: 'Non attribué',
  evolution: {
    evolutionTitle: 'Évolution du CA',
    legend: { evolutionComparison: 'Comparaison - Évolution du CA', evolutionCurrent: 'Évolution du CA' },
  },
};
