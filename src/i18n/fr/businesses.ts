/**
 * Maps statistics tags to their French labels. The keys are the tag texts themselves, with
 * accents, spaces and &, so changing a character in a key breaks its lookup, while the label can
 * change freely.
 */
export default {
  advancedStatsTags: {
    Brushing: 'Brushing',
    Coloration: 'Coloration',
    Coupe: 'Coupe',
    Forme: 'Forme',
    'Global Coloration': 'Global Coloration',
    'Mèches & Balayage': 'Mèches & Balayage',
    Soins: 'Soins',
    'Ton sur ton': 'Ton sur ton',
  },
};
