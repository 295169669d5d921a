export default 'Ouvrez votre premier suivi de caisse : comptez les espèces et indiquez le montant.';
