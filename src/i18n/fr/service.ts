export default {
  addService: 'Créer une prestation',
  pause: 'Temps de pause',
  calendar: {
    error: 'Aucune prestation disponible pour ce calendrier.',
  },
};
