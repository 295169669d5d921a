/**
 * French warning that the online payment is refunded and the new sale is collected at the salon.
 */
export default {
  prepaid: {
    popup: {
      title: 'Ce rendez-vous a été payé en ligne',
      text: {
        one: 'Le paiement en ligne sera remboursé.',
        two: 'La nouvelle vente devra être encaissée au salon.',
      },
    },
  },
};
