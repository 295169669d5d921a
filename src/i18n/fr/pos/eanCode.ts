export default {
  unknownAlert: 'Code-barres inconnu',
  added: 'Ajouté à la vente : ${name}',
  notAdded: 'Produit non ajouté : la vente est en cours de règlement.',
};
