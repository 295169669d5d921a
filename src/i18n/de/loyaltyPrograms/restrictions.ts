/**
 * What a loyalty programme applies to; none reads "alles", as no restriction means everything.
 */
export default {
  none: 'alles',
  services: 'Leistungen',
  products: 'Produkte',
};
