export default {
  unknownAlert: 'Unbekannter Barcode',
  added: 'Zum Verkauf hinzugefügt: ${name}',
  notAdded: 'Produkt nicht hinzugefügt: Der Verkauf wird gerade bezahlt.',
};
