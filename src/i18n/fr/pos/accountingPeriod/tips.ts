export default { total: 'Total' };
