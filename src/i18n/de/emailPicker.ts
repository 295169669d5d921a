export default {
  addMail: 'E-Mail-Adresse hinzufügen',
};
