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
      printPlanning: 'De planning kan alleen op het web worden afgedrukt',
      close: 'Sluiten',
      dayOff: 'Vrij',
    },
  },
  visitIsGone: 'Deze afspraak is intussen verwijderd. Uw wijzigingen zijn niet opgeslagen.',
};
