export default { unknownAlert: 'Unbekannter Strichcode' };
