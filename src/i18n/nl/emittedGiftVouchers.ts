/**
 * Dutch texts for gift vouchers already sold, with search by number or name, printing and an
 * expiry filter. The amount column shows what remains, not the original value. Under `restrict`,
 * `none` reads "Alles" because an unrestricted voucher covers both products and services.
 */
export default {
  buttons: {
    print: 'Afdrukken',
    showExpired: 'Vervallen cadeaubonnen tonen',
    hideExpired: 'Vervallen cadeaubonnen verbergen',
  },
  search: {
    placeholder: 'Zoeken op nummer of naam',
  },
  listView: {
    select: {
      label: 'Selecteren',
    },
    id: {
      label: 'Nummer',
    },
    amount: {
      label: 'Resterend bedrag',
    },
    restrict: {
      label: 'Geldig voor',
      none: 'Alles',
      products: 'Producten',
      services: 'Diensten',
    },
    puchaseDate: {
      label: 'Gekocht op',
    },
    expiredOrDeleted: {
      label: 'Vervalt op',
    },
    customer: {
      label: 'Naam van de koper',
    },
    print: 'Afdruk',
  },
};
