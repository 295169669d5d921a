export default {
  noOfflinePrintedDuplicate: 'Ohne Verbindung kann kein Duplikat gedruckt werden.',
};
