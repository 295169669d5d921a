export default {
  refused: {
    title: 'Une modification n’a pas été enregistrée',
    body: 'Vérifiez les données affichées et recommencez.',
  },
};
