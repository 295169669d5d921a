export default {
  allMixedValue: 'WERT GEMISCHT',
  allResaleValue: 'WERT VERKAUFSWARE',
  allStockValueRelooked: 'GESAMTWERT',
  allTechnicalValue: 'WERT KABINETTWARE',
};
