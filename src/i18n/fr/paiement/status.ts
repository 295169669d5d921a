export default { paid: 'Payé', repaid: 'Remboursé' };
