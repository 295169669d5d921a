export default {
  placeholder: 'Nummer van de cadeaubon',
  error: {
    alreadyUsed: 'Deze cadeaubon wordt al voor deze verkoop gebruikt.',
    amount: 'Deze cadeaubon is volledig gebruikt.',
    isExpired: 'Deze cadeaubon is vervallen.',
    noneSelected: 'Deze cadeaubon bestaat niet meer.',
    restrict: {
      products: 'Deze cadeaubon geldt alleen voor producten.',
      services: 'Deze cadeaubon geldt alleen voor diensten.',
    },
  },
  WithoutTicketVoucher: 'Zonder ticket',
  customerTicketMessage: {
    line1: 'Breng deze bon mee.',
    line2: 'Bedankt en tot gauw!',
  },
  label: 'CADEAUBON',
  number: 'Nr. ${codeGiftVoucher}',
  printVoucher: 'Cadeaubon afdrukken',
  showVoucherExpires: 'Geldig tot ${expires}',
  showVoucherRandomKey: 'Het nummer van de cadeaubon is ${id}',
  showVoucherRestrict: {
    none: 'Geldig voor producten en diensten',
    products: 'Geldig voor producten',
    services: 'Geldig voor diensten',
  },
  showVoucherValue: 'Waarde: ${value} €',
  voucherNullAmount: 'Cadeaubon ${id} is volledig gebruikt',
};
