/**
 * Explains the bracketed occupancy figures in French: they are differences in percentage points,
 * so 20% against 10% gives +10, not +100%.
 */
export default {
  percentagePoints:
    'Les chiffres entre parenthèses sont la différence de pourcentages entre la période comparée et la période actuelle. Ils sont également arrondis à l’entier près.',
  percentagePointsExample:
    "Exemple : Si le taux d'occupation était de 20% en 2022 et 10% en 2021, la différence est de +10.",
};
