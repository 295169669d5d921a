/**
 * Dutch texts for defining prepaid packages of several sessions. A package needs a name, a price
 * and quantity above 0, and at least one service. The validity text ends in a space so a number
 * and unit can follow, as in "het pakket is geldig gedurende 6 maanden"; `year` and `years` are
 * both "jaar" because Dutch keeps the singular after a number. The modal asks whether changed
 * services also apply to packages already sold.
 */
export default {
  buttons: {
    add: 'Pakket toevoegen',
    hideDeleted: 'Verwijderde pakketten verbergen',
    showDeleted: 'Verwijderde pakketten tonen',
    sort: 'Sorteren',
  },
  errors: {
    missingName: 'Vul een naam in',
    missingPrice: 'Vul een prijs hoger dan 0 in',
    missingQuantity: 'Vul een aantal hoger dan 0 in',
    missingServices: 'Kies minstens één dienst',
  },
  labels: {
    name: 'NAAM VAN HET PAKKET',
    color: 'KLEUR',
    price: 'PRIJS',
    quantity: 'AANTAL BEURTEN',
    services: 'DIENSTEN',
    validity: {
      label: 'GELDIGHEID',
      text: 'het pakket is geldig gedurende ',
      day: 'dag',
      days: 'dagen',
      month: 'maand',
      months: 'maanden',
      year: 'jaar',
      years: 'jaar',
    },
  },
  modal: {
    changeEmittedCuresTitle: 'Wijzigingen toepassen',
    changeEmittedCuresQuestion: 'Moeten de gewijzigde diensten ook gelden voor pakketten die al verkocht zijn?',
  },
  preview: {
    quantityWithPlural_one: '${qty} beurt',
    quantityWithPlural_other: '${qty} beurten',
  },
};
