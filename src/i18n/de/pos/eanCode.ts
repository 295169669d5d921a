export default {
  unknownAlert: 'Unbekannter Barcode',
  notAdded: 'Produkt nicht hinzugefügt: Der Verkauf wird gerade bezahlt.',
};
