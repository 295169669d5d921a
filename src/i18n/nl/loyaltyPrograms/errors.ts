/**
 * Dutch errors for a loyalty card's name, reward name and points.
 */
export default {
  missingName: 'Vul een naam in',
  missingRewardName: 'Geef het geschenk een naam',
  invalidCollects: 'De punten zijn ongeldig',
};
