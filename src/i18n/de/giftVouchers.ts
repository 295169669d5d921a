/**
 * Texts for defining vouchers. name and title are separate fields: the title is what stands on the
 * voucher, with at most 55 characters, and a new limit would need titleInfo changed. The value
 * must be over 0. validity.text ends with a space so that a duration can follow, with singular and
 * plural units: 1 Jahr, 2 Jahre. Under restrictions, none means valid for everything.
 * giftVoucher.ts quotes online.label word for word.
 */
export default {
  buttons: {
    add: 'Gutschein hinzufügen',
    hideDeleted: 'Gelöschte Gutscheine ausblenden',
    showDeleted: 'Gelöschte Gutscheine anzeigen',
    sort: 'Sortieren',
    unselectAll: 'Auswahl aufheben',
  },
  errors: {
    missingName: 'Bitte geben Sie einen Namen ein',
    missingValue: 'Bitte geben Sie einen Wert über 0 ein',
  },
  labels: {
    name: 'NAME DES GUTSCHEINS',
    title: 'ANGEZEIGTER TITEL',
    titlePlaceholder: 'Gutschein für eine kleine Auszeit',
    titleInfo: 'Steht auf dem Gutschein, höchstens 55 Zeichen',
    color: 'FARBE',
    amount: 'WERT',
    validity: {
      label: 'GÜLTIGKEIT',
      text: 'der Gutschein ist gültig für ',
      day: 'Tag',
      days: 'Tage',
      month: 'Monat',
      months: 'Monate',
      year: 'Jahr',
      years: 'Jahre',
    },
    restrictions: {
      label: 'GÜLTIG FÜR',
      none: 'Alles',
      products: 'Produkte',
      services: 'Leistungen',
    },
    online: {
      label: 'Online kaufbar',
      not: {
        purchasable: 'Nicht online kaufbar',
      },
    },
    variableAmount: {
      label: 'Freier Betrag',
    },
    transactionsList: 'Liste der Transaktionen',
  },
};
