export default {
  unknownAlert: 'Unbekannter Barcode',
  added: 'Zum Verkauf hinzugefügt: ${name} × ${quantity}',
  notAdded: 'Produkt nicht hinzugefügt: Der Verkauf wird gerade bezahlt.',
};
