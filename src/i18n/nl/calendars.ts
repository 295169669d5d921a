export default {
  calendar: { buttons: { openAttendances: 'Werktijden', closeAttendances: 'Werktijden sluiten' } },
  set: {
    buttons: {
      hideDeleted: 'Verwijderde items verbergen',
      showDeleted: 'Verwijderde items tonen',
      synchroPartners: 'Partners synchroniseren',
    },
  },
};
