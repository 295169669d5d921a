/**
 * Labels stock levels and values in French. productValue adds no currency sign, so ${value} must
 * arrive already formatted.
 */
export default {
  allMixedValue: 'VALORISATION MIXTE',
  allResaleValue: 'VALORISATION REVENTE',
  allStockValueRelooked: 'VALORISATION TOTALE',
  allTechnicalValue: 'VALORISATION TECHNIQUE',
  productStock: '${quantity} en stock',
  productValue: 'Valorisation : ${value}',
};
