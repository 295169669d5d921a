export default {
  byDay:
    'Der ${dayAndMonth} ist der ${dayName} der gleichen Woche des Jahres ${year}. Um mit einem anderen Datum zu vergleichen, nutzen Sie bitte „Personalisieren“.',
  byWeek:
    'Die Woche vom ${date1} bis zum ${date2} ist die gleiche Woche des Jahres ${year}. Um mit einer anderen Woche zu vergleichen, nutzen Sie bitte „Personalisieren“.',
};
