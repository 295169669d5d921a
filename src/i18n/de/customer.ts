/**
 * Placeholder texts for a customer's name and phone number.
 */
export default {
  placeholder: {
    name: 'Name des Kunden',
    phone: 'Telefonnummer',
  },
};
