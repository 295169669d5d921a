/**
 * Dutch texts for online payment settings. Fees fall either to the customer, on top of the price,
 * or to the salon, and only fixed-price services qualify.
 */
export default {
  notLoaded: 'De gegevens konden niet geladen worden.',
  assignFees: { clients: 'De klant, boven op de prijs', pro: 'Het salon' },
  availableServicesForOnlinePayment: 'Diensten die online betaald kunnen worden',
  onlyServicesWithFixedPrice: 'Alleen diensten met een vaste prijs kunnen online betaald worden.',
  tag: { activated: 'Aan', deactivated: 'Uit' },
  total: 'Totaal',
};
