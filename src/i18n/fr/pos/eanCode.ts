/**
 * French outcomes of a barcode scan: unknown, added with its quantity, or refused during payment.
 */
export default {
  unknownAlert: 'Code-barres inconnu',
  added: 'Ajouté à la vente : ${name} × ${quantity}',
  notAdded: 'Produit non ajouté : la vente est en cours de règlement.',
};
