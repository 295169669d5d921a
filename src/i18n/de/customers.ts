/**
 * Texts for the customer list, which needs a connection, as isOfflline says. numberCustomers has a
 * singular and a plural, both with ${count}: "1 Kunde", "5 Kunden".
 */
export default {
  admin: {
    numberCustomers_one: '${count} Kunde',
    numberCustomers_other: '${count} Kunden',
  },
  buttons: {
    hideDeleted: 'Gelöschte Kunden ausblenden',
    showDeleted: 'Gelöschte Kunden anzeigen',
  },
  isOfflline: 'Ihre Kundenliste ist nur mit Internetverbindung verfügbar',
  menu: {
    title: 'Kunden',
  },
  prompts: {
    delete: 'Möchten Sie diesen Kunden wirklich löschen?',
  },
  search: {
    placeholder: 'Kunden suchen: Name, Telefon oder E-Mail',
  },
};
