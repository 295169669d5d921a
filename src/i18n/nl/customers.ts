/**
 * Dutch texts for browsing, searching and deleting customers. The count has singular and plural
 * forms, so 1 gives "1 klant" and 5 gives "5 klanten". Consulting the list is described as needing
 * an internet connection.
 */
export default {
  admin: {
    numberCustomers_one: '${count} klant',
    numberCustomers_other: '${count} klanten',
  },
  buttons: {
    hideDeleted: 'Verwijderde klanten verbergen',
    showDeleted: 'Verwijderde klanten tonen',
  },
  isOfflline: 'U heeft een internetverbinding nodig om uw klantenbestand te raadplegen',
  menu: {
    title: 'Klanten',
  },
  prompts: {
    delete: 'Weet u zeker dat u deze klant wilt verwijderen?',
  },
  search: {
    placeholder: 'Klant zoeken: naam, telefoon of e-mail',
  },
};
