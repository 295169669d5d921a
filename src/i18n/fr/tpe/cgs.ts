/**
 * Presents the payment terminal's terms in French. The demo texts say that cards, refunds and
 * transfers are simulated in this installation, and that accepting there commits the user to
 * nothing.
 */
export default {
  title: 'Conditions générales du terminal de paiement',
  open: 'Ouvrir le document',
  demo: {
    title: 'Aucun argent ne circule ici',
    nothingMoves:
      "Le terminal de paiement de cette installation est une démonstration : les cartes, les remboursements et les virements y sont simulés, et rien n'est facturé.",
    contract:
      'Le contrat avec la plateforme de paiement apparaît ici dès que votre installation le fournit. En acceptant, vous essayez le terminal sans vous engager.',
  },
};
