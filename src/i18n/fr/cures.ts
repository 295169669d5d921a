/**
 * Words the French administration of prepaid treatment packages. The errors state the rules for a
 * valid one: a name, a price and a quantity above 0, and at least one service, so a price of 0 is
 * refused. The validity text ends in a space because a number and unit follow, as in "de 6 mois".
 * Its units have singular and plural keys even where French does not differ, as with "mois". The
 * modal asks whether changed services should also reach packages already sold. In the preview, 1
 * gives "1 séance" and 10 gives "10 séances".
 */
export default {
  buttons: {
    add: 'Ajouter une cure',
    hideDeleted: 'Masquer les cures supprimées',
    showDeleted: 'Afficher les cures supprimées',
    sort: 'Trier',
  },
  errors: {
    missingName: 'Merci de saisir un nom',
    missingPrice: 'Merci de saisir un prix supérieur à 0',
    missingQuantity: 'Merci de saisir une quantité supérieure à 0',
    missingServices: 'Merci de choisir au moins une prestation',
  },
  labels: {
    name: 'NOM DE LA CURE',
    color: 'COULEUR',
    price: 'PRIX',
    quantity: 'NOMBRE DE SÉANCES',
    services: 'PRESTATIONS',
    validity: {
      label: 'VALIDITÉ',
      text: 'la cure a une durée de validité de ',
      day: 'jour',
      days: 'jours',
      month: 'mois',
      months: 'mois',
      year: 'an',
      years: 'ans',
    },
  },
  modal: {
    changeEmittedCuresTitle: 'Appliquer les changements',
    changeEmittedCuresQuestion:
      'Souhaitez-vous appliquer les changements de prestation apportés aux cures déjà vendues ?',
  },
  preview: {
    quantityWithPlural_one: '${qty} séance',
    quantityWithPlural_other: '${qty} séances',
  },
};
