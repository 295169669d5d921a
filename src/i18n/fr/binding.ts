/**
 * Words the French form that assigns collaborators and rooms to services, and the prompts for
 * repeating assignments. Both prompts offer the same scopes: this occurrence, this and the
 * following ones, or every date. The delete prompt also names its choices update..., so the same
 * three keys serve either question. The update prompt alone has a title, with one wording for a
 * new assignment and another for an existing one.
 */
export default {
  isGone: 'Cette affectation a été supprimée entre-temps.',
  label: {
    people: 'Collaborateurs',
    resources: 'Cabines',
    services: 'Prestations',
  },
  placeholder: {
    allServices: 'Toutes les prestations',
    people: 'Choisir des collaborateurs',
    resources: 'Choisir des cabines',
  },
  rruleDeletePrompt: {
    text: 'Cette affectation se répète. Que voulez-vous supprimer ?',
    updateFuture: 'Celle-ci et les suivantes',
    updateInstance: 'Celle-ci uniquement',
    updateRrule: 'Toutes les dates',
  },
  rruleUpdatePrompt: {
    text: 'Cette affectation se répète. Que voulez-vous modifier ?',
    title: {
      create: 'Nouvelle affectation',
      edit: "Modifier l'affectation",
    },
    updateFuture: 'Celle-ci et les suivantes',
    updateInstance: 'Celle-ci uniquement',
    updateRrule: 'Toutes les dates',
  },
};
