/**
 * Labels the service settings in French. Whatever the key hasSortedAttribution suggests, its text
 * describes random placement among free staff when the option is on, and the first free person in
 * calendar order when it is off.
 */
export default {
  service: {
    labels: {
      hasSortedAttribution: 'Attribution aléatoire',
      hasSortedAttributionText:
        "Un client qui réserve en ligne sans choisir de collaborateur est placé au hasard chez l'un de ceux qui sont libres. Sans cette option, il est placé chez le premier collaborateur libre, dans l'ordre de vos agendas.",
      hasSortedAttributionTitle: 'Attribution des rendez-vous en ligne',
      shortName: 'Nom court',
    },
  },
  set: {
    buttons: {
      sortSets: 'Trier les catégories',
    },
  },
};
