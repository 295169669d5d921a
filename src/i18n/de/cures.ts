export default {
  buttons: {
    add: 'Beauty-Paket hinzufügen',
    hideDeleted: 'Gelöschte Beauty-Pakete ausblenden',
    showDeleted: 'Gelöschte Beauty-Pakete anzeigen',
    sort: 'Sortieren',
  },
  errors: {
    missingName: 'Bitte geben Sie einen Namen ein',
    missingPrice: 'Bitte geben Sie einen Preis über 0 ein',
    missingQuantity: 'Bitte geben Sie eine Anzahl über 0 ein',
    missingServices: 'Bitte wählen Sie mindestens eine Leistung',
  },
  labels: {
    name: 'NAME DES BEAUTY-PAKETS',
    color: 'FARBE',
    price: 'PREIS',
    quantity: 'ANZAHL DER BEHAND\u00adLUNGEN',
    services: 'LEISTUNGEN',
    validity: {
      label: 'GÜLTIGKEIT',
      text: 'das Beauty-Paket ist gültig für ',
      day: 'Tag',
      days: 'Tage',
      month: 'Monat',
      months: 'Monate',
      year: 'Jahr',
      years: 'Jahre',
    },
  },
  modal: {
    changeEmittedCuresTitle: 'Änderungen übernehmen',
    changeEmittedCuresQuestion: 'Sollen die geänderten Leistungen auch für bereits verkaufte Beauty-Pakete gelten?',
  },
  preview: {
    quantityWithPlural_one: '${qty} Behandlung',
    quantityWithPlural_other: '${qty} Behandlungen',
  },
};
