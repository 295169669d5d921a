export default {
  pageTitle: 'Kartenterminal verbinden',
  actions: {
    pair: 'Kartenterminal koppeln',
    connect: 'Verbinden',
    associate: 'Koppeln',
    disconnect: 'Trennen',
    update: 'Aktualisieren',
  },
  pairedReader: {
    title: 'Gekoppelte Geräte',
  },
  availableReaders: {
    title: 'Geräte in der Nähe',
    researching: 'Suche …',
    relaunchSearch: 'Erneut suchen',
  },
  inProgress: 'Wird aktualisiert',
  availableUpdate_one: '${number} Aktualisierung verfügbar',
  availableUpdate_other: '${number} Aktualisierungen verfügbar',
  disconnectBeforeDiscovering: 'Trennen Sie zuerst das verbundene Gerät, um nach anderen zu suchen.',
  fireDiscovering: 'Nach Geräten in der Nähe suchen',
  currentlyDiscovering: 'Geräte in der Nähe werden gesucht …',
  currentlySearching: 'Suche läuft …',
  currentlyConnecting: 'Verbindung wird hergestellt …',
  currentlyUpdating: 'Aktualisierung läuft …',
  noPairedReaders: 'Kein gekoppeltes Gerät',
  name: {
    length: {
      error: 'Der Name des Kartenterminals darf höchstens 150 Zeichen haben.',
    },
  },
  modal: {
    pair: {
      code: 'Kopplungscode *',
      codeInfo: 'Der Kopplungscode steht auf der Anzeige Ihres Kartenterminals.',
      name: 'Name des Kartenterminals *',
    },
    edit: {
      title: 'Kartenterminal bearbeiten',
      rename: 'Umbenennen',
      readerId: 'Geräte-ID',
      serialNumber: 'Seriennummer',
      type: 'Modell',
    },
  },
};
