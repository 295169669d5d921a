/**
 * Words the French administration of calendars (calendar) and of the categories that group them
 * (set). Creating a calendar has three distinct messages: noOfflineCreation when there is no
 * connection, creationTakesTime when it is still under way and will appear by itself, and
 * notCreated when it failed and should be tried again. Mixing up the last two could lead a user to
 * create the same calendar twice. The webHiddenForPros label is phrased negatively, so choosing it
 * removes the calendar from online booking. Both groups have their own missingName, color and
 * name, so a wording change has to be made in each.
 */
export default {
  addPictures: 'Vous pouvez ajouter les photos de vos collaborateurs depuis votre espace professionnel.',
  calendar: {
    buttons: {
      openAttendances: 'Horaires de présence',
      closeAttendances: 'Fermer',
      clockIn: 'Pointage',
    },
    creationTakesTime: "La création de l'agenda prend plus de temps que prévu. Il apparaîtra dès qu'il sera prêt.",
    errors: {
      missingName: "Merci d'indiquer un nom",
    },
    labels: {
      collaboratorCode: 'Code collaborateur',
      color: 'Couleur',
      name: 'Nom',
      services: 'Prestations réalisées',
      visibility: 'Visibilité',
      webHiddenForPros: 'Ne pas proposer à la réservation en ligne',
    },
    noOfflineCreation: 'Un agenda ne peut pas être créé sans connexion internet.',
    notCreated: "L'agenda n'a pas pu être créé. Merci de réessayer.",
    placeholder: {
      collaboratorCode: 'Code fourni par votre marque',
    },
  },
  clickHere: 'Cliquez ici',
  collaboratorsPicture: 'Photos des collaborateurs',
  set: {
    buttons: {
      addNewCalendar: 'Ajouter un agenda',
      hideDeleted: 'Masquer les éléments supprimés',
      showDeleted: 'Afficher les éléments supprimés',
      sort: 'Trier les agendas',
      sortSets: 'Trier les catégories',
      synchroPartners: 'Synchroniser les partenaires',
    },
    errors: {
      missingName: "Merci d'indiquer un nom",
    },
    labels: {
      color: 'Couleur',
      name: 'Nom',
    },
  },
};
