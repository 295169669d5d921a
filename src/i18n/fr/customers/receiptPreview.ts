/**
 * Labels the link that opens a client's receipt in French.
 */
export default {
  seeTicket: 'Voir le ticket',
};
