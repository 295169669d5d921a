export default {
  maintenance: {
    description: 'BrivanePro wird gerade aktualisiert und ist gleich wieder da.',
    hard: 'Bis dahin können Sie BrivanePro nicht benutzen.',
    title: 'Wartung läuft.',
  },
  reloadApp: {
    description: 'Die Daten Ihres Salons wurden verschoben. Laden Sie sie neu, um fortzufahren.',
    reload: 'Neu laden',
    title: 'Neu laden erforderlich',
  },
};
