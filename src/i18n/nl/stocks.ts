export default {
  allMixedValue: 'WAARDE GEMENGD',
  allResaleValue: 'WAARDE VERKOOP',
  allStockValueRelooked: 'TOTALE WAARDE',
  allTechnicalValue: 'WAARDE SALONGEBRUIK',
  productStock: '${quantity} op voorraad',
  productValue: 'Waarde: ${value}',
};
