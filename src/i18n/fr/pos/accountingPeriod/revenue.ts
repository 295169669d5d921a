export default {
  endDate: 'Fin de session',
  period: 'Début de session',
};
