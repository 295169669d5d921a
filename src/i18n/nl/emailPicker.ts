export default {
  addMail: 'E-mailadres toevoegen',
};
