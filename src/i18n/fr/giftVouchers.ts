/**
 * French texts for editing gift cards and listing them. missingValue asks for a value above 0, so
 * 0 itself does not qualify, and titleInfo announces a limit of 55 characters; the strings only
 * describe these rules. Validity units come in singular and plural pairs, and month and months are
 * both 'mois' because the French word does not change.
 */
export default {
  buttons: {
    add: 'Ajouter une carte cadeau',
    hideDeleted: 'Masquer les cartes supprimées',
    showDeleted: 'Afficher les cartes supprimées',
    sort: 'Trier',
    unselectAll: 'Tout décocher',
  },
  errors: {
    missingName: 'Merci de saisir un nom',
    missingValue: 'Merci de saisir une valeur supérieure à 0',
  },
  labels: {
    name: 'NOM DE LA CARTE',
    title: 'TITRE AFFICHÉ',
    titlePlaceholder: 'Bon pour un moment de détente',
    titleInfo: 'Affiché sur la carte cadeau, 55 caractères au plus',
    color: 'COULEUR',
    amount: 'VALEUR',
    validity: {
      label: 'VALIDITÉ',
      text: 'la carte a une durée de validité de ',
      day: 'jour',
      days: 'jours',
      month: 'mois',
      months: 'mois',
      year: 'an',
      years: 'ans',
    },
    restrictions: {
      label: 'RESTRICTIONS',
      none: 'Aucune',
      products: 'Produits',
      services: 'Prestations',
    },
    online: {
      label: 'Achetable en ligne',
      not: {
        purchasable: 'Non achetable en ligne',
      },
    },
    variableAmount: {
      label: 'Montant variable',
    },
    transactionsList: 'Liste des transactions effectuées',
  },
};
