export default {
  frequencies: {
    days: 'dagen',
    months: 'maanden',
  },
  prolongValidityDate: 'Geldigheid van de geselecteerde cadeaubonnen verlengen met ',
};
