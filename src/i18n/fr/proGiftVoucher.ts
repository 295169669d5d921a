export default {
  allow: {
    templates: 'Modèles proposés',
  },
  template: {
    name: 'Modèle ${number}',
    selection: {
      information: 'Vous devez avoir au minimum un template actif pour valider votre Carte Cadeau',
    },
  },
};
