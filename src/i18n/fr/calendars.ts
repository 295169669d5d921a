export default {
  calendar: { buttons: { openAttendances: 'Horaires de présence', closeAttendances: 'Fermer les horaires' } },
  set: {
    buttons: {
      hideDeleted: 'Masquer les éléments supprimés',
      showDeleted: 'Afficher les éléments supprimés',
      synchroPartners: 'Synchroniser les partenaires',
    },
  },
};
