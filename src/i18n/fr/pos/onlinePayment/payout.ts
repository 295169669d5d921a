/**
 * French texts on weekly payouts; tpeExplanation is the variant that also covers payments taken on
 * the card terminal.
 */
export default {
  details: 'Détail du virement',
  explanation: 'Ce que vos clients ont payé en ligne est viré chaque semaine sur votre compte bancaire.',
  export: 'Exporter',
  tpeExplanation:
    'Ce que vos clients ont payé en ligne et sur le terminal de paiement est viré chaque semaine sur votre compte bancaire.',
};
