export default {
  placeholder: 'Nummer des Gutscheins',
  error: {
    alreadyUsed: 'Dieser Gutschein wird schon für diesen Verkauf verwendet.',
    amount: 'Dieser Gutschein ist aufgebraucht.',
    isExpired: 'Dieser Gutschein ist abgelaufen.',
    noneSelected: 'Diesen Gutschein gibt es nicht mehr.',
    restrict: {
      products: 'Dieser Gutschein gilt nur für Produkte.',
      services: 'Dieser Gutschein gilt nur für Leistungen.',
    },
  },
  WithoutTicketVoucher: 'Ohne Ausdruck',
  customerTicketMessage: {
    line1: 'Bitte zum Termin mitbringen.',
    line2: 'Vielen Dank und bis bald!',
  },
  label: 'GUTSCHEIN',
  number: 'Nr. ${codeGiftVoucher}',
  printVoucher: 'Gutschein drucken',
  showVoucherExpires: 'Gültig bis ${expires}',
  showVoucherRandomKey: 'Die Nummer des Gutscheins lautet ${id}',
  showVoucherRestrict: {
    none: 'Gültig für Produkte und Leistungen',
    products: 'Gültig für Produkte',
    services: 'Gültig für Leistungen',
  },
  showVoucherValue: 'Wert: ${value} €',
  voucherNullAmount: 'Der Gutschein ${id} ist aufgebraucht',
};
