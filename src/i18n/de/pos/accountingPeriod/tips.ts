export default { total: 'Gesamt' };
