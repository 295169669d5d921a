/**
 * Supplies the Dutch label for opening a customer's receipt.
 */
export default {
  seeTicket: 'Ticket bekijken',
};
