/**
 * Words the French administration of discounts. A discount needs a name and a value above 0, so 0
 * is answered with missingValue. Field labels are in capitals, while buttons use normal case.
 */
export default {
  buttons: {
    add: 'Ajouter une remise',
    hideDeleted: 'Masquer les remises supprimées',
    showDeleted: 'Afficher les remises supprimées',
    sort: 'Trier',
  },
  errors: {
    invalidDiscountName: 'Merci de saisir un nom',
    missingValue: 'Merci de saisir une valeur supérieure à 0',
  },
  labels: {
    color: 'COULEUR',
    name: 'NOM',
    type: 'TYPE',
    value: 'VALEUR',
  },
};
