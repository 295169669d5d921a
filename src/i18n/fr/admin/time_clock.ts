/**
 * Words the French time clock, with separate messages for data that failed to load and a change
 * that failed to save.
 */
export default {
  calendars: 'COLLABORATEURS',
  filter: 'Filtrer par collaborateur',
  notLoaded: "Les données n'ont pas pu être chargées",
  notSaved: "Le pointage n'a pas pu être modifié",
};
