export default {
  clickHere: 'Klik hier',
  errors: {
    noMovements: 'Geen voorraadbewegingen in de gekozen periode',
    periodExcess: 'De periode mag niet langer zijn dan een jaar',
  },
  exportLink: 'De voorraadbewegingen exporteert u in uw professionele omgeving.',
  productsTypes: {
    all: 'Alle producten',
    mixed: 'Gemengd',
    resale: 'Verkoop',
    technical: 'Salongebruik',
  },
  table: {
    header: {
      additionsColumn: 'Ingaand',
      differenceColumn: 'Verschil',
      productColumn: 'Product',
      substractionsColumn: 'Uitgaand',
    },
    total: 'Totaal',
  },
};
