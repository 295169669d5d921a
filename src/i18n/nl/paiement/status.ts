export default { paid: 'Betaald', repaid: 'Terugbetaald' };
