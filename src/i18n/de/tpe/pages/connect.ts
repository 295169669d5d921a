export default {
  actions: {
    pair: 'Kartenterminal koppeln',
  },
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
