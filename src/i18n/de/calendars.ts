export default {
  calendar: { buttons: { openAttendances: 'Arbeitszeiten', closeAttendances: 'Arbeitszeiten schließen' } },
  set: {
    buttons: {
      hideDeleted: 'Gelöschte Einträge ausblenden',
      showDeleted: 'Gelöschte Einträge anzeigen',
      synchroPartners: 'Partner synchronisieren',
    },
  },
};
