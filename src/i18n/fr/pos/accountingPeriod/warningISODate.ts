/**
 * French notes on comparing years, which pair the same week and weekday rather than the same date;
 * custom mode allows other dates.
 */
export default {
  byDay:
    'Le ${dayAndMonth} correspond au ${dayName} de la même semaine de l’année ${year}. Pour comparer à une autre date, veuillez utiliser le mode personnalisé.',
  byWeek:
    'La semaine du ${date1} au ${date2} correspond à la même semaine de l’année ${year}. Pour comparer à une autre semaine, veuillez utiliser le mode personnalisé.',
};
