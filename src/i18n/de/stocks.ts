export default {
  allMixedValue: 'WERT GEMISCHT',
  allResaleValue: 'WERT VERKAUFSWARE',
  allStockValueRelooked: 'GESAMTWERT',
  allTechnicalValue: 'WERT KABINETTWARE',
  productStock: '${quantity} auf Lager',
  productValue: 'Wert: ${value}',
};
