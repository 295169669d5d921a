/**
 * Dutch texts for viewing and spending a loyalty balance. `cagnotteState` adds the euro sign
 * itself, so `gains` must be a bare number: 5 with 20 points gives "Tegoed: 5 € - Punten: 20".
 */
export default {
  cagnotteState: 'Tegoed: ${gains} € - Punten: ${points}',
  chooseLowerAmount: 'Het bedrag mag niet hoger zijn dan het tegoed',
  emptyCagnotte: 'Nog geen spaartegoed',
  initialAmount: 'Huidig tegoed',
  label: 'Spaartegoed',
  newCagnotte: 'Nieuw tegoed',
  newPoints: 'Verdiende punten: ${newPoints}',
  notLoaded: 'Het spaartegoed kon niet worden geladen. Controleer de verbinding en open de klantenfiche opnieuw.',
  transactionAmount: 'Bedrag van het afgerekende ticket',
};
