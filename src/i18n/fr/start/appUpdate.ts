/**
 * Offers a new version in French, with one answer to update and one to postpone.
 */
export default {
  later: 'Plus tard',
  newVersion: 'Une nouvelle version est disponible',
  update: 'Mettre à jour',
};
