export default {
  confirmDelete: {
    title: 'Diesen Beleg löschen?',
    mainText: 'Der Beleg und seine Stornierung werden endgültig gelöscht.',
    deleteDefinitivelyButton: 'Endgültig löschen',
  },
};
