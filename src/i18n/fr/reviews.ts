/**
 * Tells the user in French that the appointment they are looking for has been deleted.
 */
export default { deletedVevent: 'Ce rendez-vous a été supprimé.' };
