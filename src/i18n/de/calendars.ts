export default {
  calendar: { buttons: { openAttendances: 'Arbeitszeiten', closeAttendances: 'Arbeitszeiten schließen' } },
  set: {
    buttons: {
      hideDeleted: 'Gelöschte ausblenden',
      showDeleted: 'Gelöschte anzeigen',
      synchroPartners: 'Partner synchronisieren',
    },
  },
};
