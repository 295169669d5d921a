export default { unknownAlert: 'Unbekannter Barcode' };
