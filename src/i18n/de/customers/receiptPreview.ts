/**
 * Label of the action that shows a receipt.
 */
export default {
  seeTicket: 'Beleg ansehen',
};
