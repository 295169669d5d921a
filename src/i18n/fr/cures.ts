export default {
  buttons: {
    add: 'Ajouter une cure',
    hideDeleted: 'Masquer les cures supprimées',
    showDeleted: 'Afficher les cures supprimées',
    sort: 'Trier',
  },
  preview: {
    quantityWithPlural_one: '${qty} Prestation',
    quantityWithPlural_other: '${qty} Prestations',
  },
};
