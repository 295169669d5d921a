export default {
  otherCureCustomer: 'Klant van de kuur',
};
