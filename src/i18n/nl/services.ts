export default {
  service: {
    labels: {
      hasSortedAttribution: 'Willekeurige toewijzing',
      hasSortedAttributionText:
        "Een klant die online boekt zonder een medewerker te kiezen, komt willekeurig bij een van de vrije medewerkers. Staat dit uit, dan komt de klant bij de eerste vrije medewerker, in de volgorde van uw agenda's.",
      hasSortedAttributionTitle: 'Toewijzing van online afspraken',
      shortName: 'Korte naam',
    },
  },
  set: {
    buttons: {
      sortSets: 'Categorieën sorteren',
    },
  },
};
