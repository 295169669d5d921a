export default {
  title: 'Nutzungsbedingungen des Kartenterminals',
  open: 'Dokument öffnen',
  demo: {
    title: 'Hier fließt kein Geld',
    nothingMoves:
      'Das Kartenterminal dieser Installation ist eine Demo: Karten, Erstattungen und Auszahlungen werden gespielt, und nichts wird berechnet.',
    contract:
      'Der Vertrag mit der Zahlungsplattform erscheint an dieser Stelle, sobald Ihre Installation ihn mitbringt. Mit der Annahme probieren Sie das Terminal aus, ohne sich zu verpflichten.',
  },
};
