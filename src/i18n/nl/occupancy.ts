/**
 * Explains in Dutch that occupancy differences are rounded percentage points: 20% against 10%
 * gives +10, not a 100% rise.
 */
export default {
  percentagePoints:
    'De cijfers tussen haakjes zijn het verschil in procentpunten tussen de huidige en de vergeleken periode, afgerond op gehele getallen.',
  percentagePointsExample: 'Voorbeeld: was de bezettingsgraad 20% in 2022 en 10% in 2021, dan is het verschil +10.',
};
