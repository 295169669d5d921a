export default {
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
    none: 'Gültig für Produkte und Dienstleistungen',
    products: 'Gültig für Produkte',
    services: 'Gültig für Dienstleistungen',
  },
  showVoucherValue: 'Wert: ${value} €',
  voucherNullAmount: 'Der Gutschein ${id} ist aufgebraucht',
};
