/**
 * Gives the French hints for a client's name and phone fields.
 */
export default {
  placeholder: {
    name: 'Nom du client',
    phone: 'Numéro de téléphone',
  },
};
