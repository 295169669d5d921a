/**
 * Dutch e-shop texts; a ticked product is hidden from customers, not offered to them.
 */
export default {
  activation: { checkboxLabel: 'E-shop inschakelen' },
  products: {
    deselect: 'Selectie wissen',
    explanation: 'Aangevinkte producten zijn niet zichtbaar voor klanten',
    validate: 'Bevestigen',
  },
};
