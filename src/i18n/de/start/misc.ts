export default {
  maintenance: {
    description: 'Wir aktualisieren den Dienst. Er ist in wenigen Augenblicken wieder verfügbar.',
    hard: 'Die Anwendung bleibt bis zum Ende der Wartung geschlossen.',
    title: 'Wartungsarbeiten.',
  },
  reloadApp: {
    description: 'Die Daten Ihres Salons wurden verschoben. Laden Sie sie neu, um fortzufahren.',
    reload: 'Neu laden',
    title: 'Neu laden erforderlich',
  },
};
