export default {
  actions: {
    pair: 'Betaalterminal koppelen',
  },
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
