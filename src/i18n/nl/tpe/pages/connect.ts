export default {
  pageTitle: 'Betaalterminal verbinden',
  actions: {
    pair: 'Betaalterminal koppelen',
    connect: 'Verbinden',
    associate: 'Koppelen',
    disconnect: 'Loskoppelen',
    update: 'Bijwerken',
  },
  pairedReader: {
    title: 'Gekoppelde toestellen',
  },
  availableReaders: {
    title: 'Toestellen in de buurt',
    researching: 'Zoeken…',
    relaunchSearch: 'Opnieuw zoeken',
  },
  inProgress: 'Wordt bijgewerkt',
  availableUpdate_one: '${number} update beschikbaar',
  availableUpdate_other: '${number} updates beschikbaar',
  disconnectBeforeDiscovering: 'Koppel eerst het verbonden toestel los om naar andere te zoeken.',
  fireDiscovering: 'Toestellen in de buurt zoeken',
  currentlyDiscovering: 'Toestellen in de buurt worden gezocht…',
  currentlySearching: 'Bezig met zoeken…',
  currentlyConnecting: 'Bezig met verbinden…',
  currentlyUpdating: 'Bezig met bijwerken…',
  noPairedReaders: 'Geen gekoppeld toestel',
  name: {
    length: {
      error: 'De naam van de betaalterminal mag hoogstens 150 tekens hebben.',
    },
  },
  modal: {
    pair: {
      code: 'Koppelcode *',
      codeInfo: 'De koppelcode staat op het scherm van uw betaalterminal.',
      name: 'Naam van de betaalterminal *',
    },
    edit: {
      title: 'Betaalterminal wijzigen',
      rename: 'Hernoemen',
      readerId: 'Toestel-ID',
      serialNumber: 'Serienummer',
      type: 'Model',
    },
  },
};
