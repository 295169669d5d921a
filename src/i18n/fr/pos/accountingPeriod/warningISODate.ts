export default {
  byDay:
    'Le ${dayAndMonth} est le ${dayName} de la même semaine de l’année ${year}, pour comparer à une autre date veuillez utiliser le mode personnalisé',
  byWeek:
    'La semaine du ${date1} au ${date2} est la  même semaine de l’année ${year}, pour comparer à une autre semaine veuillez utiliser le mode personnalisé',
};
