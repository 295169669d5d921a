export default {
  advancedStatsTags: {
    Brushing: 'Brushing',
    Coloration: 'Haarverf',
    Coupe: 'Knippen',
    Forme: 'Vorm',
    'Global Coloration': 'Globale haarverf',
    'Mèches & Balayage': 'Meches & Balayage',
    Soins: 'Verzorging',
    'Ton sur ton': 'toon op toon',
  },
};
