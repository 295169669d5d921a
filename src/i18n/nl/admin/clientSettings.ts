/**
 * Dutch texts for choosing which customer-record fields appear and which must be filled in. The
 * bottom note tells users that fields an administrator made mandatory can't be changed.
 */
export default {
  manage: {
    birthday: 'Verjaardag',
    descriptionBottom: 'Velden die de beheerder verplicht heeft gemaakt, kunnen niet worden gewijzigd.',
    descriptionTop: 'Kies welke gegevens in de klantenfiche verschijnen en welke verplicht moeten worden ingevuld.',
    gender: 'Geslacht',
    hideFields: 'Dit veld verbergen',
    mandatoryFields: 'Dit veld verplicht maken',
    title: 'Velden van de klantenfiche',
  },
};
