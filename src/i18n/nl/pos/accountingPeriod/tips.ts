export default { total: 'Totaal' };
