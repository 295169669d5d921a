export default {
  allMixedValue: 'WERT GEMISCHT',
  allResaleValue: 'WERT WIEDERVERKAUF',
  allStockValueRelooked: 'GESAMTWERT',
  allTechnicalValue: 'WERT VERBRAUCH',
};
