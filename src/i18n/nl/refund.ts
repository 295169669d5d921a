export default {
  confirmDelete: {
    title: 'Dit ticket verwijderen?',
    mainText: 'Het ticket en de annulering worden definitief verwijderd.',
    deleteDefinitivelyButton: 'Definitief verwijderen',
  },
};
