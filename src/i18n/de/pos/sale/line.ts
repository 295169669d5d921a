export default {
  otherCureCustomer: 'Kunde des Pakets',
};
