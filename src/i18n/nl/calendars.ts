export default {
  set: {
    buttons: {
      hideDeleted: 'Verwijderde verbergen',
      showDeleted: 'Verwijderde tonen',
      synchroPartners: 'Partners synchroniseren',
    },
  },
};
