export default { unknownAlert: 'Code-barres inconnu' };
