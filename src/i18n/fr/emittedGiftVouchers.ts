/**
 * French labels for a list of issued gift cards: search box, column headings and a toggle for
 * expired cards. The purchase date key is spelled puchaseDate, and lookups have to match that
 * spelling exactly.
 */
export default {
  buttons: {
    print: 'Imprimer',
    showExpired: 'Afficher les cartes cadeaux périmées',
    hideExpired: 'Cacher les cartes cadeaux périmées',
  },
  search: {
    placeholder: 'Rechercher par numéro ou nom',
  },
  listView: {
    select: {
      label: 'Sélectionner',
    },
    id: {
      label: 'Numéro',
    },
    amount: {
      label: 'Montant Restant',
    },
    restrict: {
      label: 'Restrictions',
      none: 'Aucune',
      products: 'Produits',
      services: 'Prestations',
    },
    puchaseDate: {
      label: "Date d'achat",
    },
    expiredOrDeleted: {
      label: 'Expiration',
    },
    customer: {
      label: "Nom de l'acheteur",
    },
    print: 'Impression',
  },
};
