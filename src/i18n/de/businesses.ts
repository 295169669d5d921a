export default {
  advancedStatsTags: {
    Brushing: 'Styling',
    Coloration: 'Färbung',
    Coupe: 'HAARSCHNITT',
    Forme: 'Umformung',
    'Global Coloration': 'Coloration Gesamt',
    'Mèches & Balayage': 'Strähnchen & Balayage',
    Soins: 'Pflege/Haarkuren',
    'Ton sur ton': 'Tönung',
  },
};
