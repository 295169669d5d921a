/**
 * Words the French client list: search, count, deleted entries and the delete prompt. The count
 * has two forms, so 1 gives "1 client" and 25 gives "25 clients". The list needs a connection,
 * which isOfflline tells the user.
 */
export default {
  admin: {
    numberCustomers_one: '${count} client',
    numberCustomers_other: '${count} clients',
  },
  buttons: {
    hideDeleted: 'Masquer les clients supprimés',
    showDeleted: 'Afficher les clients supprimés',
  },
  isOfflline: 'Vous devez être connecté à internet afin de consulter votre fichier client',
  menu: {
    title: 'Clients',
  },
  prompts: {
    delete: 'Êtes-vous sûr(e) ?',
  },
  search: {
    placeholder: 'Rechercher un client : nom, téléphone ou e-mail',
  },
};
