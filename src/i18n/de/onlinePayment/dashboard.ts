/**
 * Texts for switching on online payment and setting its terms. The deposit texts describe two ways
 * to pay: with a deposit the rest is paid in the salon, without one the whole price at booking. An
 * 80 € service with a 25 % deposit thus means 20 € online and 60 € later. The _one and _other
 * forms follow the number of services, in settingsOn even though the number itself is not shown.
 * The success texts keep activation for all services apart from saved settings.
 */
export default {
  activateTitle: 'Bedingungen der Onlinezahlung',
  assignFees: { title: 'Wer zahlt die Gebühr der Onlinezahlung?' },
  bottomNav: {
    activateOnlinePayment_one: 'Onlinezahlung für ${selectedPrestationsNumber} Leistung',
    activateOnlinePayment_other: 'Onlinezahlung für ${selectedPrestationsNumber} Leistungen',
  },
  deposit: {
    text1: 'Ihre Kunden zahlen bei der Buchung eine Anzahlung und den Rest im Salon.',
    text2: 'Ohne Anzahlung zahlen sie bei der Buchung den ganzen Betrag.',
    title: 'Anzahlung verlangen',
  },
  prestationSettings: {
    allServicesText: 'Onlinezahlung für alle Leistungen einschalten',
    text: 'Schalten Sie die Onlinezahlung für alle Leistungen ein, oder wählen Sie die, für die Sie etwas anderes einstellen möchten.',
    title: 'Einstellungen der Leistungen',
  },
  stripe: { myAccount: 'Mein Konto', myTransfers: 'Meine Auszahlungen' },
  title: 'Onlinezahlung',
  toaster: {
    onSuccess: {
      allText: 'Die Onlinezahlung ist jetzt für alle Ihre Leistungen eingeschaltet.',
      title: 'Onlinezahlung eingeschaltet!',
    },
    settingsOn: {
      text_one: 'Die Einstellungen gelten jetzt für Ihre Leistung',
      text_other: 'Die Einstellungen gelten jetzt für Ihre Leistungen',
      title: 'Einstellungen gespeichert',
    },
  },
  warning: { noPrestation: { text: 'Zurzeit ist keine Leistung eingeschaltet' }, title: 'Achtung' },
};
