export default {
  unknownAlert: 'Onbekende streepjescode',
  added: 'Toegevoegd aan de verkoop: ${name} × ${quantity}',
  notAdded: 'Product niet toegevoegd: de verkoop wordt al afgerekend.',
};
