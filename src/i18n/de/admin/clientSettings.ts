/**
 * Texts for choosing which customer fields are shown and which are mandatory; descriptionBottom
 * tells that fields made mandatory by the administrator stay fixed.
 */
export default {
  manage: {
    birthday: 'Geburtstag',
    descriptionBottom: 'Felder, die der Administrator zur Pflicht gemacht hat, können nicht geändert werden.',
    descriptionTop: 'Legen Sie fest, welche Angaben bei Ihren Kunden erscheinen und welche ausgefüllt werden müssen.',
    gender: 'Geschlecht',
    hideFields: 'Dieses Feld ausblenden',
    mandatoryFields: 'Dieses Feld zum Pflichtfeld machen',
    title: 'Felder der Kundendaten',
  },
};
