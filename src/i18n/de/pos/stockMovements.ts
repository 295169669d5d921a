export default {
  clickHere: 'Hier klicken',
  errors: {
    noMovements: 'Keine Lagerbewegungen im gewählten Zeitraum',
    periodExcess: 'Der Zeitraum darf höchstens ein Jahr umfassen',
  },
  exportLink: 'Die Lagerbewegungen exportieren Sie in Ihrem Online-Bereich.',
  productsTypes: {
    all: 'Alle Produkte',
    mixed: 'Gemischt',
    resale: 'Verkauf',
    technical: 'Kabinettware',
  },
  table: {
    header: {
      additionsColumn: 'Zugänge',
      differenceColumn: 'Differenz',
      productColumn: 'Produkt',
      substractionsColumn: 'Abgänge',
    },
    total: 'Gesamt',
  },
};
