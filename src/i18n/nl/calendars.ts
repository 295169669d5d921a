export default {
  calendar: { buttons: { openAttendances: 'Werktijden', closeAttendances: 'Werktijden sluiten' } },
  set: {
    buttons: {
      hideDeleted: 'Verwijderde verbergen',
      showDeleted: 'Verwijderde tonen',
      synchroPartners: 'Partners synchroniseren',
    },
  },
};
