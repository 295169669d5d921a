/**
 * Dutch texts for packages already sold: searching, showing expired ones and extending their
 * validity. `extends` ends in a space because an amount and a unit from `frequencies` complete it,
 * as in "verlengen met 3 maanden". One column label covers the expiry date even though its key
 * also names deletion.
 */
export default {
  buttons: {
    showExpired: 'Vervallen pakketten tonen',
    hideExpired: 'Vervallen pakketten verbergen',
  },
  errorExtends: 'Vul een geldige duur in',
  extends: 'Geldigheid van de geselecteerde pakketten verlengen met ',
  frequencies: {
    days: 'dagen',
    months: 'maanden',
  },
  search: {
    placeholder: 'Zoeken op naam',
  },
  listView: {
    select: {
      label: 'Selecteren',
    },
    name: {
      label: 'Naam',
    },
    quantity: {
      label: 'Resterende beurten',
    },
    puchaseDate: {
      label: 'Gekocht op',
    },
    expiredOrDeleted: {
      label: 'Vervalt op',
    },
    customer: {
      label: 'Naam van de houder',
    },
  },
};
