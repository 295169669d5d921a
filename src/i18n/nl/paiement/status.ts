export default { paid: 'Betaald' };
