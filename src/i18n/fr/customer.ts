export default {
  placeholder: {
    email: 'Adresse email',
    name: 'Nom du client',
    phone: 'Numéro de téléphone',
  },
};
