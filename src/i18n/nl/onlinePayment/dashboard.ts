/**
 * Dutch texts for switching on and configuring online payment. Users choose who pays the
 * commission, whether customers pay a deposit or the full price at booking, and whether all
 * services or selected ones take part. The `_one` and `_other` endings select singular or plural:
 * 1 selected service gives "voor 1 dienst", 3 gives "voor 3 diensten". The settings toast also has
 * both forms although it shows no number, because the noun itself changes.
 */
export default {
  activateTitle: 'Voorwaarden van online betalen',
  assignFees: { title: 'Wie betaalt de commissie van online betalen?' },
  bottomNav: {
    activateOnlinePayment_one: 'Online betalen voor ${selectedPrestationsNumber} dienst',
    activateOnlinePayment_other: 'Online betalen voor ${selectedPrestationsNumber} diensten',
  },
  deposit: {
    text1: 'Uw klanten betalen een voorschot bij de boeking, en de rest in het salon.',
    text2: 'Zonder voorschot betalen ze alles bij de boeking.',
    title: 'Een voorschot vragen',
  },
  prestationSettings: {
    allServicesText: 'Online betalen inschakelen voor alle diensten',
    text: 'Schakel online betalen in voor al uw diensten, of kies de diensten die u apart wilt instellen.',
    title: 'Instellingen van de diensten',
  },
  stripe: { myAccount: 'Mijn rekening', myTransfers: 'Mijn uitbetalingen' },
  title: 'Online betalen',
  toaster: {
    onSuccess: {
      allText: 'Online betalen is nu ingeschakeld voor al uw diensten.',
      title: 'Online betalen ingeschakeld!',
    },
    settingsOn: {
      text_one: 'De instellingen gelden nu voor uw dienst',
      text_other: 'De instellingen gelden nu voor uw diensten',
      title: 'Instellingen opgeslagen',
    },
  },
  warning: { noPrestation: { text: 'Er is nog geen dienst ingeschakeld' }, title: 'Opgelet' },
};
