/**
 * French validation messages for a loyalty programme's name, custom reward name and points.
 */
export default {
  missingName: 'Merci de saisir un nom',
  missingRewardName: 'Merci de donner un nom au cadeau personnalisé',
  invalidCollects: 'Les points sont invalides',
};
