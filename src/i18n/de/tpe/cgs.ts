export default {
  title: 'Nutzungsbedingungen des Kartenterminals',
  open: 'Dokument öffnen',
  demo: {
    title: 'Hier fließt kein Geld',
    nothingMoves:
      'Das Kartenterminal dieser Installation ist eine Demo: Karten, Erstattungen und Auszahlungen sind simuliert, und nichts wird berechnet.',
    contract:
      'Der Vertrag mit der Zahlungsplattform steht hier, sobald Ihre Installation ihn bereitstellt. Wenn Sie zustimmen, probieren Sie das Terminal unverbindlich aus.',
  },
};
