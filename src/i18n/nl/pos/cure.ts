export default {
  cureExpires: 'Geldig tot ${expires}',
  cureName: 'Pakket “${name}”',
  cureNullQuantity: 'Het pakket “${name}” is opgebruikt',
  cureQuantity: 'Resterende beurten: ${quantity}',
};
