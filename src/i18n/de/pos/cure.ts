export default {
  cureExpires: 'Gültig bis ${expires}',
  cureName: 'Beauty-Paket „${name}“',
  cureNullQuantity: 'Das Beauty-Paket „${name}“ ist aufgebraucht',
  cureQuantity: 'Verbleibende Behandlungen: ${quantity}',
};
