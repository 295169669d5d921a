/**
 * Explains that occupancy is compared in percentage points, not percent: 20 % after 10 % gives
 * +10, not +100.
 */
export default {
  percentagePoints:
    'Die Zahlen in Klammern sind der Unterschied in Prozentpunkten zwischen dem aktuellen und dem verglichenen Zeitraum, gerundet auf ganze Zahlen.',
  percentagePointsExample: 'Beispiel: Lag die Auslastung 2022 bei 20 % und 2021 bei 10 %, beträgt der Unterschied +10.',
};
