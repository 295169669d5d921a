/**
 * Dutch texts for the calendar's toolbar, header, footer and notices. Two notices state limits:
 * past weeks can't be shown offline, and edits to an appointment deleted in the meantime are not
 * saved. `${time}` and `${visit}` are placeholders in ordinary strings, so their names must match
 * the values supplied.
 */
export default {
  noOfflineLoading: 'Zonder verbinding kunnen voorbije weken niet worden getoond.',
  toggleWeekMode: "Meerdere agenda's per dag",
  toolbar: {
    periodTypeDay: 'Dag',
    periodTypeWeek: 'Week',
    today: 'Vandaag ${time}',
  },
  footer: { compare: 'Vergelijken met' },
  header: {
    attendances: {
      howToEdit: 'Tik op werktijden om ze te wijzigen',
      printPlanning: 'Planning afdrukken: in uw Brivane-omgeving, op de computer',
      close: 'Sluiten',
      dayOff: 'Vrij',
    },
  },
  visitIsGone: 'Deze afspraak is intussen verwijderd. Uw wijzigingen zijn niet opgeslagen.',
  whichVisit: 'Afspraak: ${visit}',
};
