export default { paid: 'Bezahlt', repaid: 'Erstattet' };
