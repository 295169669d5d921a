/**
 * Dutch texts for defining the gift vouchers a salon sells. A voucher needs a name and a value
 * above 0, and its displayed title, which is separate from the name, holds at most 55 characters
 * according to the hint. The validity text ends in a space for a number and unit, as in "geldig
 * gedurende 1 jaar". For restrictions, `none` means the voucher is valid for everything.
 */
export default {
  buttons: {
    add: 'Cadeaubon toevoegen',
    hideDeleted: 'Verwijderde cadeaubonnen verbergen',
    showDeleted: 'Verwijderde cadeaubonnen tonen',
    sort: 'Sorteren',
    unselectAll: 'Alles deselecteren',
  },
  errors: {
    missingName: 'Vul een naam in',
    missingValue: 'Vul een waarde hoger dan 0 in',
  },
  labels: {
    name: 'NAAM VAN DE CADEAUBON',
    title: 'GETOONDE TITEL',
    titlePlaceholder: 'Bon voor een ontspannend moment',
    titleInfo: 'Staat op de cadeaubon, hoogstens 55 tekens',
    color: 'KLEUR',
    amount: 'WAARDE',
    validity: {
      label: 'GELDIGHEID',
      text: 'de cadeaubon is geldig gedurende ',
      day: 'dag',
      days: 'dagen',
      month: 'maand',
      months: 'maanden',
      year: 'jaar',
      years: 'jaar',
    },
    restrictions: {
      label: 'GELDIG VOOR',
      none: 'Alles',
      products: 'Producten',
      services: 'Diensten',
    },
    online: {
      label: 'Online te koop',
      not: {
        purchasable: 'Niet online te koop',
      },
    },
    variableAmount: {
      label: 'Vrij bedrag',
    },
    transactionsList: 'Lijst van de transacties',
  },
};
