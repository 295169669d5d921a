/**
 * French texts for waiting receipts, including the message for an empty stack.
 */
export default {
  emptyStack: 'Aucun ticket en attente',
  appointmentDate: 'Rendez-vous du ${day} à ${time}',
};
