/**
 * Dutch placeholders for entering a customer's name and phone number.
 */
export default {
  placeholder: {
    name: 'Naam van de klant',
    phone: 'Telefoonnummer',
  },
};
