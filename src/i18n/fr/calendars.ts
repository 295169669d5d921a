export default {
  set: {
    buttons: {
      hideDeleted: 'Masquer les éléments supprimés',
      showDeleted: 'Afficher les éléments supprimés',
      synchroPartners: 'Synchroniser les partenaires',
    },
  },
};
