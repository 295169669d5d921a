export default {
  addMail: 'Ajouter une adresse email',
};
