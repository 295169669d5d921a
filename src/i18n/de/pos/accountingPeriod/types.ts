export default {
  byCustomDate: 'Personalisieren',
  byDay: 'Tag',
  byMonth: 'Monat',
  byWeek: 'Woche',
  byYear: 'Jahr',
};
