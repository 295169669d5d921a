export default {
  maintenance: {
    description: 'We werken BrivanePro bij. Het is zo weer beschikbaar.',
    hard: 'Tot dan kunt u BrivanePro niet gebruiken.',
    title: 'Onderhoud aan de gang.',
  },
  reloadApp: {
    description: 'De gegevens van uw salon zijn verplaatst. Laad ze opnieuw om verder te gaan.',
    reload: 'Opnieuw laden',
    title: 'Opnieuw laden nodig',
  },
};
