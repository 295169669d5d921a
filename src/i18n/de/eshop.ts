/**
 * Texts for switching on the shop and choosing products; ticking a product hides it from
 * customers.
 */
export default {
  activation: { checkboxLabel: 'E-Shop einschalten' },
  products: {
    deselect: 'Auswahl aufheben',
    explanation: 'Angekreuzte Produkte sehen Ihre Kunden nicht',
    validate: 'Bestätigen',
  },
};
