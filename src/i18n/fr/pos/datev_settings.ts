/**
 * French label for a withdrawal's reason and VAT rate.
 */
export default {
  withdrawalVATRate: 'Motif et taux de TVA',
};
