export default {
  unknownAlert: 'Onbekende streepjescode',
  notAdded: 'Product niet toegevoegd: de verkoop wordt al afgerekend.',
};
