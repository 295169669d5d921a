/**
 * Numbers the gift voucher templates in French and tells the user that at least one must stay
 * selected.
 */
export default {
  allow: {
    templates: 'Modèles proposés',
  },
  template: {
    name: 'Modèle ${number}',
    selection: {
      information: 'Au moins un modèle doit rester sélectionné',
    },
  },
};
