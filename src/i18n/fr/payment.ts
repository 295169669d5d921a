/**
 * French texts for opening a payment account and proving that the company exists. notConnected and
 * notOpened cover different failures: the first concerns linking the account, the second opening
 * the page.
 */
export default {
  connect_stripe: 'Créer mon compte de paiement',
  kbis: "Préparez un extrait d'immatriculation de moins de trois mois (Kbis, répertoire des métiers ou équivalent).",
  notConnected: "Votre compte de paiement n'a pas pu être relié. Réessayez depuis les réglages du paiement en ligne.",
  notOpened: "La page n'a pas pu être ouverte. Vérifiez la connexion et réessayez.",
  register: "Immatriculation de l'entreprise",
  validate: "Pour valider l'existence de votre entreprise",
};
