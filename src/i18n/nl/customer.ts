export default {
  placeholder: {
    email: 'E-mailadres',
    name: 'Naam van de klant',
    phone: 'Telefoonnummer',
  },
};
