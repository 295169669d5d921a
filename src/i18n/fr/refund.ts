/**
 * Asks in French for confirmation before a deletion, warning that the ticket and its cancellation
 * both disappear for good.
 */
export default {
  confirmDelete: {
    title: 'Supprimer ce ticket ?',
    mainText: 'Le ticket et son annulation seront supprimés définitivement.',
    deleteDefinitivelyButton: 'Supprimer définitivement',
  },
};
