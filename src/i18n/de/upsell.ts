export default {
  common: {
    buttonSubmit: 'Freischaltung anfragen',
    inputErrorName: 'Geben Sie einen Namen ein',
    inputErrorNumber: 'Geben Sie eine gültige Telefonnummer ein',
    inputName: 'Ihr Name',
    notSent: 'Die Anfrage konnte nicht gesendet werden. Prüfen Sie die Verbindung und versuchen Sie es erneut.',
  },
  pos: {
    requestNotSent: {
      title: 'Kassieren Sie auf dem Tablet, auf dem auch Ihr Terminkalender läuft',
      info: {
        titleInfo: 'Mit der Kasse:',
        info1: 'Vom Termin zum Beleg in zwei Schritten',
        info2: 'Ihr Bestand stimmt nach jedem Verkauf',
        info3: 'Gutscheine, Beauty-Pakete und Treuekarten sind schon dabei',
        info4: 'Der Umsatz des Tages, je Mitarbeiter',
        info5: 'Daten, mit denen Ihr Steuerberater arbeiten kann',
      },
    },
    requestSent: {
      title: 'Danke für Ihre Anfrage!',
      info: 'Ein Berater ruft Sie in Kürze an.',
    },
  },
  clickAndShop: {
    requestNotSent: {
      title: 'Verkaufen Sie Ihre Produkte online',
      info: {
        titleInfo: 'Mit dem Onlineshop:',
        info1: 'Ihre Kunden bestellen rund um die Uhr',
        info2: 'Sie holen die Bestellung ab oder lassen sie sich schicken',
        info3: 'Online und im Salon gilt derselbe Bestand',
      },
    },
    requestSent: {
      title: 'Danke für Ihre Anfrage!',
      info: 'Ein Berater ruft Sie in Kürze an.',
    },
  },
  onlinePayment: {
    requestNotSent: {
      title: 'Verlieren Sie kein Geld mehr durch verpasste Termine',
      info: {
        info1: 'Ihre Kunden hinterlegen bei der Buchung eine Karte, eine Anzahlung oder den ganzen Betrag',
        info2: 'Sie legen fest, was eine späte Absage kostet',
        info3: 'Das Geld kommt jede Woche auf Ihr Konto',
        titleInfo1: 'Weniger vergessene Termine.',
        titleInfo2: 'Weniger Lücken im Kalender.',
        titleInfo3: 'Onlinezahlung, ganz einfach.',
        footerInfo: 'Ohne Abo: Sie zahlen nur, was Sie nutzen.',
      },
    },
    requestSent: {
      title: 'Danke für Ihre Anfrage!',
      info: 'Ein Berater ruft Sie in Kürze an.',
    },
  },
  tpe: {
    requestNotSent: {
      title: 'Ein Kartenterminal, das mit Ihrer Kasse verbunden ist',
      info: {
        titleInfo: 'Mit dem Kartenterminal:',
        info1: 'Der Betrag kommt von selbst auf das Terminal: keine Tippfehler mehr',
        info2dynamic:
          'Klare Preise: ${percentageFee}\u00a0% + ${fixedFee}\u00a0€ netto je Zahlung … und das ist alles.',
        info3: 'Trinkgeld wird direkt am Terminal gegeben',
        info4: 'Alle Zahlungen stehen in BrivanePro',
      },
    },
    requestSent: {
      title: 'Danke für Ihre Anfrage!',
      info: 'Ein Berater ruft Sie in Kürze an.',
    },
  },
  miniSite: {
    requestNotSent: {
      title: 'Ihr Salon verdient eine eigene Website',
      info: {
        titleInfo: 'Mit der eigenen Website:',
        info1: 'Eine Website in Ihren Farben, mit Ihren Fotos und Leistungen',
        info2: 'Die Onlinebuchung ist eingebaut',
        info3: 'Ihre Öffnungszeiten stimmen immer',
      },
    },
    requestSent: {
      title: 'Danke für Ihre Anfrage!',
      info: 'Ein Berater ruft Sie in Kürze an.',
    },
  },
  timeClock: {
    requestNotSent: {
      title: 'Die Zeiterfassung Ihres Teams auf dem Tablet',
      subTitle: 'Arbeitszeiten ohne Zettel und Rechnen.',
      info: {
        titleInfo: 'Mit der Zeiterfassung:',
        info1: 'Jeder stempelt mit seinem eigenen Code',
        info2: 'Überstunden werden von selbst berechnet',
        info3: 'Verspätungen und Abwesenheiten auf einen Blick',
        info4: 'Die Aufstellung geht mit einem Tippen an Ihr Lohnbüro',
        descriptionInfo: 'Arbeitgeber müssen die Arbeitszeiten aller Mitarbeiter nachweisen können.',
        conditionInfo: 'Jeder Mitarbeiter braucht dafür einen Kalender in BrivanePro.',
      },
    },
    requestSent: {
      title: 'Danke für Ihre Anfrage!',
      info: 'Ein Berater ruft Sie in Kürze an.',
    },
  },
};
