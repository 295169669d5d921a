/**
 * French label for the customer a package belongs to.
 */
export default {
  otherCureCustomer: 'Client de la cure',
};
