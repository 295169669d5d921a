export default {
  addService: 'Créer une prestation',
  calendar: {
    error: 'Aucune prestation disponible pour ce calendrier.',
  },
};
