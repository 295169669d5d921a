export default {
  cureExpires: 'Gültig bis ${expires}',
  cureName: 'Paket „${name}“',
  cureNullQuantity: 'Das Paket „${name}“ ist aufgebraucht',
  cureQuantity: 'Verbleibende Besuche: ${quantity}',
};
