/**
 * Texts for online payment: who bears the fees, which services qualify and whether it is on. Only
 * services with a fixed price qualify.
 */
export default {
  notLoaded: 'Die Daten konnten nicht geladen werden.',
  assignFees: { clients: 'Der Kunde, zusätzlich zum Preis', pro: 'Der Salon' },
  availableServicesForOnlinePayment: 'Leistungen, die online bezahlt werden können',
  onlyServicesWithFixedPrice: 'Nur Leistungen mit einem festen Preis können online bezahlt werden.',
  tag: { activated: 'An', deactivated: 'Aus' },
  total: 'Gesamt',
};
