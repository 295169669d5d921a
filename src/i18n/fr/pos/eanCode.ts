export default {
  unknownAlert: 'Code-barres inconnu',
  notAdded: 'Produit non ajouté : la vente est en cours de règlement.',
};
