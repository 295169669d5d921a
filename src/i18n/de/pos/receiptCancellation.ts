export default {
  noOfflineRefund:
    'Ohne Verbindung können die Termine dieses Belegs nicht geladen werden: Er kann nicht storniert werden.',
};
