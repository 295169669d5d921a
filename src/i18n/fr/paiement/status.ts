export default { paid: 'Payé' };
