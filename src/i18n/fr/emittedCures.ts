/**
 * Words the French list of packages already sold, including expired ones, and the extension of
 * their validity. The extends text ends in a space because a number and unit complete it: 3 with
 * months gives "de 3 mois". The units have one plural form each. In the list, quantity means the
 * sessions left, not those bought, and each column keeps its heading under label.
 */
export default {
  buttons: {
    showExpired: 'Afficher les cures périmées',
    hideExpired: 'Cacher les cures périmées',
  },
  errorExtends: 'Merci de renseigner une durée valide',
  extends: 'Prolonger la date de validité des cures sélectionnées de ',
  frequencies: {
    days: 'jours',
    months: 'mois',
  },
  search: {
    placeholder: 'Rechercher par nom',
  },
  listView: {
    select: {
      label: 'Sélectionner',
    },
    name: {
      label: 'Nom',
    },
    quantity: {
      label: 'Quantité Restante',
    },
    puchaseDate: {
      label: "Date d'achat",
    },
    expiredOrDeleted: {
      label: 'Expiration',
    },
    customer: {
      label: 'Nom du titulaire',
    },
  },
};
