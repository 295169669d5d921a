/**
 * Translates statistics tags into Dutch. The keys are themselves French or English labels, so
 * spaces, accents and capitals must match the incoming tag exactly.
 */
export default {
  advancedStatsTags: {
    Brushing: 'Brushing',
    Coloration: 'Kleuring',
    Coupe: 'Knippen',
    Forme: 'Omvorming',
    'Global Coloration': 'Volledige kleuring',
    'Mèches & Balayage': 'Meches & Balayage',
    Soins: 'Verzorging',
    'Ton sur ton': 'Toon op toon',
  },
};
