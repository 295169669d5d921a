export default {
  set: {
    buttons: {
      hideDeleted: 'Gelöschte ausblenden',
      showDeleted: 'Gelöschte anzeigen',
      synchroPartners: 'Partner synchronisieren',
    },
  },
};
