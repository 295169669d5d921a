export default {
  customerHasCure_one: 'Dieser Kunde kann ${number} Besuch dieses Verkaufs mit seinem Paket bezahlen.',
  customerHasCure_other: 'Dieser Kunde kann ${number} Besuche dieses Verkaufs mit seinem Paket bezahlen.',
  customerRemainingCureQuantity_one: 'Es ist noch ${number} Besuch übrig.',
  customerRemainingCureQuantity_other: 'Es sind noch ${number} Besuche übrig.',
  cureExpires: 'Gültig bis ${expires}',
  buttons: {
    ignore: 'Nicht verwenden',
    apply: 'Paket verwenden',
  },
};
