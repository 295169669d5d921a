export default {
  noOfflinePrintedDuplicate: 'Zonder verbinding kan geen duplicaat worden afgedrukt.',
};
