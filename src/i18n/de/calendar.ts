export default {
  noOfflineLoading: 'Ohne Verbindung können vergangene Wochen nicht angezeigt werden.',
};
