export default {
  maintenance: {
    description: 'We werken de dienst bij. Hij is zo weer beschikbaar.',
    hard: 'De toepassing blijft gesloten tot het onderhoud klaar is.',
    title: 'Onderhoud bezig.',
  },
  reloadApp: {
    description: 'De gegevens van uw salon zijn verplaatst. Laad ze opnieuw om verder te gaan.',
    reload: 'Opnieuw laden',
    title: 'Opnieuw laden nodig',
  },
};
