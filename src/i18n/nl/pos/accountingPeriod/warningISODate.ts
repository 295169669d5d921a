export default {
  byDay:
    '${dayAndMonth} komt overeen met de ${dayName} van dezelfde week van het jaar ${year}. Kies “Personaliseren” om met een andere datum te vergelijken.',
  byWeek:
    'De week van ${date1} tot en met ${date2} komt overeen met dezelfde week van het jaar ${year}. Kies “Personaliseren” om met een andere week te vergelijken.',
};
