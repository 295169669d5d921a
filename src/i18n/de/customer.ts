export default {
  placeholder: {
    email: 'E-Mail-Adresse',
    name: 'Name des Kunden',
    phone: 'Telefonnummer',
  },
};
