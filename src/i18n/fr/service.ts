/**
 * Words service and break entries in French. placeholder.pause and pauseShort hold the same text,
 * since the word is already short.
 */
export default {
  placeholder: { pause: 'Pause', pauseShort: 'Pause' },
  addService: 'Créer une prestation',
  pause: 'Temps de pause',
  calendar: {
    error: 'Aucune prestation disponible pour cet agenda.',
  },
};
