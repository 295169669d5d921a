export default {
  allMixedValue: 'WERT GEMISCHTE NUTZUNG',
  allResaleValue: 'WERT VERKAUFSWARE',
  allStockValueRelooked: 'GESAMTWERT',
  allTechnicalValue: 'WERT KABINETTWARE',
  productStock: '${quantity} auf Lager',
  productValue: 'Wert: ${value}',
};
