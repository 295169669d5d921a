export default {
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
