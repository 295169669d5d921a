export default { unknownAlert: 'Onbekende streepjescode' };
