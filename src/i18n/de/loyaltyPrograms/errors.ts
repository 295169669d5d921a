/**
 * Error texts for loyalty programmes: missing names and invalid points.
 */
export default {
  missingName: 'Bitte geben Sie einen Namen ein',
  missingRewardName: 'Bitte geben Sie dem Geschenk einen Namen',
  invalidCollects: 'Die Punkte sind ungültig',
};
