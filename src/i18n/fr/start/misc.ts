/**
 * Explains in French two interruptions: maintenance, where hard adds that the application stays
 * closed until the end, and moved data, which the user has to reload before continuing.
 */
export default {
  maintenance: {
    description: 'Nous mettons le service à jour. Il revient dans quelques instants.',
    hard: "L'application reste fermée jusqu'à la fin de la maintenance.",
    title: 'Maintenance en cours.',
  },
  reloadApp: {
    description: 'Les données de votre établissement ont été déplacées. Rechargez-les pour continuer.',
    reload: 'Recharger',
    title: 'Rechargement nécessaire',
  },
};
