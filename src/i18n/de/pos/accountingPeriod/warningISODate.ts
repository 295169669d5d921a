export default {
  byDay:
    'Der ${dayAndMonth} entspricht dem ${dayName} der gleichen Woche des Jahres ${year}. Um mit einem anderen Datum zu vergleichen, nutzen Sie bitte „Personalisieren“.',
  byWeek:
    'Die Woche vom ${date1} bis zum ${date2} entspricht der gleichen Woche des Jahres ${year}. Um mit einer anderen Woche zu vergleichen, nutzen Sie bitte „Personalisieren“.',
};
