/**
 * Words the French page where a salon picks the fields of its client record. A field can be hidden
 * or made mandatory, and descriptionBottom tells users that fields made mandatory by the
 * administrator can't be changed here.
 */
export default {
  manage: {
    birthday: "Date d'anniversaire",
    descriptionBottom: "Les champs rendus obligatoires par l'administrateur ne peuvent pas être modifiés.",
    descriptionTop:
      "Choisissez les informations qui s'affichent dans la fiche de vos clients et celles qui doivent être remplies.",
    gender: 'Genre',
    hideFields: 'Masquer ce champ',
    mandatoryFields: 'Rendre ce champ obligatoire',
    title: 'Champs de la fiche client',
  },
};
