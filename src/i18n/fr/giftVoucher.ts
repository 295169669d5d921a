export default {
  frequencies: {
    days: 'jours',
    months: 'mois',
  },
  prolongValidityDate: 'Prolonger la date de validité de(s) carte(s) séléctionnée(s) de ',
};
