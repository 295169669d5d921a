/**
 * French texts for online payment: who bears the fees, which services qualify and whether it is
 * on. Services without a fixed price do not qualify.
 */
export default {
  notLoaded: "Les données n'ont pas pu être chargées.",
  assignFees: { clients: 'Le client, en plus du prix', pro: 'Le salon' },
  availableServicesForOnlinePayment: 'Prestations disponibles pour le paiement en ligne',
  onlyServicesWithFixedPrice: 'Seules les prestations avec un prix fixe peuvent être payées en ligne.',
  tag: { activated: 'Activé', deactivated: 'Désactivé' },
  total: 'Total',
};
