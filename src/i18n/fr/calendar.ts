/**
 * Words the French calendar: day and week views, staff hours in the header, and messages for cases
 * where something can't be shown or saved. Past weeks need a connection, which noOfflineLoading
 * explains. If someone deletes an appointment while it is being edited, visitIsGone also says that
 * the changes were not kept. With a time of 14:05, today reads "Aujourd'hui 14:05".
 */
export default {
  noOfflineLoading: 'Sans connexion, les semaines passées ne peuvent pas être affichées.',
  toggleWeekMode: 'Plusieurs agendas par jour',
  toolbar: {
    periodTypeDay: 'Jour',
    periodTypeWeek: 'Semaine',
    today: "Aujourd'hui ${time}",
  },
  footer: { compare: 'Comparer à' },
  header: {
    attendances: {
      howToEdit: 'Touchez des horaires pour les modifier',
      printPlanning: 'Impression du planning : dans votre espace Brivane, sur ordinateur',
      close: 'Fermer',
      dayOff: 'Repos',
    },
  },
  visitIsGone: "Ce rendez-vous a été supprimé entre-temps. Vos modifications n'ont pas été enregistrées.",
  whichVisit: 'Rendez-vous : ${visit}',
};
