/**
 * German labels for service tags keyed by their French names; only the values are translated, and
 * keys with spaces need quotes.
 */
export default {
  advancedStatsTags: {
    Brushing: 'Styling',
    Coloration: 'Färbung',
    Coupe: 'Haarschnitt',
    Forme: 'Umformung',
    'Global Coloration': 'Coloration Gesamt',
    'Mèches & Balayage': 'Strähnchen & Balayage',
    Soins: 'Pflege/Haarkuren',
    'Ton sur ton': 'Tönung',
  },
};
