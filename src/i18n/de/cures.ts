export default {
  buttons: {
    add: 'Beauty-Paket hinzufügen',
    hideDeleted: 'Gelöschte Beauty-Pakete ausblenden',
    showDeleted: 'Gelöschte Beauty-Pakete anzeigen',
    sort: 'Sortieren',
  },
  preview: {
    quantityWithPlural_one: '${qty} Behandlung',
    quantityWithPlural_other: '${qty} Behandlungen',
  },
};
