export default {
  actions: {
    pair: 'Jumeler un TPE',
  },
  name: {
    length: {
      error: 'Le nom du TPE peut faire 150 caractères maximum.',
    },
  },
  modal: {
    pair: {
      code: 'Code de jumelage *',
      codeInfo: "Le code de jumelage s'affiche sur votre terminal de paiement.",
      name: 'Nom de TPE *',
    },
    edit: {
      title: 'Modifier le TPE',
      rename: 'Renommer',
      readerId: 'ID de lecteur',
      serialNumber: 'Numéro de série',
      type: 'Modèle',
    },
  },
};
