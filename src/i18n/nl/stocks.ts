export default {
  allMixedValue: 'WAARDE GEMENGD',
  allResaleValue: 'WAARDE WEDERVERKOOP',
  allStockValueRelooked: 'TOTALE WAARDE',
  allTechnicalValue: 'WAARDE TECHNISCH',
};
