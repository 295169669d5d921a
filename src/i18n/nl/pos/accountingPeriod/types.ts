export default {
  byCustomDate: 'Personaliseren',
  byDay: 'Dag',
  byMonth: 'Maand',
  byWeek: 'Week',
  byYear: 'Jaar',
};
