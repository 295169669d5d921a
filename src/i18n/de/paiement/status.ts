export default { paid: 'Bezahlt' };
