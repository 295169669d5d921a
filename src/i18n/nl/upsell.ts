export default {
  common: {
    buttonSubmit: 'Activering aanvragen',
    inputErrorName: 'Vul een naam in',
    inputErrorNumber: 'Vul een geldig telefoonnummer in',
    inputName: 'Uw naam',
    notSent: 'De aanvraag kon niet verzonden worden. Controleer de verbinding en probeer het opnieuw.',
  },
  pos: {
    requestNotSent: {
      title: 'Reken af op dezelfde tablet als uw agenda',
      info: {
        titleInfo: 'Met de kassa:',
        info1: 'Van afspraak naar ticket in twee tikken',
        info2: 'Uw voorraad klopt na elke verkoop',
        info3: 'Cadeaubonnen, pakketten en klantenkaarten zitten er al in',
        info4: 'De omzet van de dag, per medewerker',
        info5: 'Gegevens waar uw boekhouder mee verder kan',
      },
    },
    requestSent: {
      title: 'Bedankt voor uw aanvraag!',
      info: 'Een adviseur belt u binnenkort.',
    },
  },
  clickAndShop: {
    requestNotSent: {
      title: 'Verkoop uw producten online',
      info: {
        titleInfo: 'Met de webshop:',
        info1: 'Uw klanten bestellen op elk uur',
        info2: 'Ze halen hun bestelling af of laten ze thuis leveren',
        info3: 'Online en in het salon geldt dezelfde voorraad',
      },
    },
    requestSent: {
      title: 'Bedankt voor uw aanvraag!',
      info: 'Een adviseur belt u binnenkort.',
    },
  },
  onlinePayment: {
    requestNotSent: {
      title: 'Verlies geen geld meer door gemiste afspraken',
      info: {
        info1: 'Uw klanten laten bij de boeking hun kaart, een voorschot of het volledige bedrag',
        info2: 'U bepaalt wat een late annulering kost',
        info3: 'Het geld komt elke week op uw rekening',
        titleInfo1: 'Minder vergeten afspraken.',
        titleInfo2: 'Minder gaten in de agenda.',
        titleInfo3: 'Online betalen, heel eenvoudig.',
        footerInfo: 'Zonder abonnement: u betaalt alleen wat u gebruikt.',
      },
    },
    requestSent: {
      title: 'Bedankt voor uw aanvraag!',
      info: 'Een adviseur belt u binnenkort.',
    },
  },
  tpe: {
    requestNotSent: {
      title: 'Een betaalterminal die met uw kassa verbonden is',
      info: {
        titleInfo: 'Met de betaalterminal:',
        info1: 'Het bedrag komt vanzelf op de terminal: geen tikfouten meer',
        info2dynamic:
          'Heldere prijzen: ${percentageFee}% + ${fixedFee}\u00a0€ excl. btw per betaling… en dat is alles.',
        info3: 'Fooi geven kan meteen op de terminal',
        info4: 'Al uw betalingen staan in BrivanePro',
      },
    },
    requestSent: {
      title: 'Bedankt voor uw aanvraag!',
      info: 'Een adviseur belt u binnenkort.',
    },
  },
  miniSite: {
    requestNotSent: {
      title: 'Uw salon verdient een eigen website',
      info: {
        titleInfo: 'Met de eigen website:',
        info1: "Een website in uw kleuren, met uw foto's en diensten",
        info2: 'Online boeken zit erin',
        info3: 'Uw openingsuren kloppen altijd',
      },
    },
    requestSent: {
      title: 'Bedankt voor uw aanvraag!',
      info: 'Een adviseur belt u binnenkort.',
    },
  },
  timeClock: {
    requestNotSent: {
      title: 'De prikklok van uw team, op de tablet',
      subTitle: 'Werkuren, zonder papier of rekenwerk.',
      info: {
        titleInfo: 'Met de prikklok:',
        info1: 'Iedereen klokt in met een eigen code',
        info2: 'Overuren worden vanzelf berekend',
        info3: 'Laatkomers en afwezigen ziet u in één oogopslag',
        info4: 'De overzichten gaan met één tik naar uw boekhouder',
        descriptionInfo: 'Een werkgever moet de gewerkte uren van iedereen kunnen aantonen.',
        conditionInfo: 'Elke medewerker heeft daarvoor een agenda in BrivanePro nodig.',
      },
    },
    requestSent: {
      title: 'Bedankt voor uw aanvraag!',
      info: 'Een adviseur belt u binnenkort.',
    },
  },
};
