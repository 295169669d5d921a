export default {
  customer: { comment: 'Kommentar des Kunden: ' },
};
