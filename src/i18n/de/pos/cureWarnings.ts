export default {
  customerHasCure_one: 'Dieser Kunde kann ${number} Behandlung dieses Verkaufs mit seinem Beauty-Paket bezahlen.',
  customerHasCure_other: 'Dieser Kunde kann ${number} Behandlungen dieses Verkaufs mit seinem Beauty-Paket bezahlen.',
  customerRemainingCureQuantity_one: 'Es ist noch ${number} Behandlung übrig.',
  customerRemainingCureQuantity_other: 'Es sind noch ${number} Behandlungen übrig.',
  cureExpires: 'Gültig bis ${expires}',
  buttons: {
    ignore: 'Nicht verwenden',
    apply: 'Beauty-Paket verwenden',
  },
};
