/**
 * Texts for vouchers already sold. amount is what is left on the voucher, not its original value.
 * customer means the buyer here, whereas in emittedCures.ts it means the holder. print occurs
 * twice, as a button and as a column heading.
 */
export default {
  buttons: {
    print: 'Drucken',
    showExpired: 'Abgelaufene Gutscheine anzeigen',
    hideExpired: 'Abgelaufene Gutscheine ausblenden',
  },
  search: {
    placeholder: 'Nummer oder Name suchen',
  },
  listView: {
    select: {
      label: 'Auswählen',
    },
    id: {
      label: 'Nummer',
    },
    amount: {
      label: 'Restbetrag',
    },
    restrict: {
      label: 'Gültig für',
      none: 'Alles',
      products: 'Produkte',
      services: 'Leistungen',
    },
    puchaseDate: {
      label: 'Kaufdatum',
    },
    expiredOrDeleted: {
      label: 'Gültig bis',
    },
    customer: {
      label: 'Name des Käufers',
    },
    print: 'Druck',
  },
};
