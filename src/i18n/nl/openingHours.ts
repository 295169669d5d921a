/**
 * Dutch texts for three separate things: the salon's opening hours, the hours the agenda displays,
 * and how far ahead customers may book or cancel online. The display hours change neither the
 * public page nor online booking, and without a choice they run from the earliest to the latest
 * opening time. Soonest and latest booking share one title, so the labels "Vanaf" and "Tot" tell
 * them apart. Booking reaches at most 5 months ahead. Invalid and overlapping ranges show the same
 * message. Exceptions use "Op" for one day and an inclusive "tot en met" for several.
 */
export default {
  addRange: 'Openingsuren toevoegen',
  app: 'Uren in de agenda',
  appInfo:
    'Bepaal hier van wanneer tot wanneer uw agenda de dag toont. Deze uren staan niet op uw openbare pagina en veranderen niets aan het online boeken. Zonder keuze lopen ze van het vroegste tot het laatste uur waarop het salon open is.',
  appInfoLabels: {
    from: 'Agenda tonen van',
    to: 'tot',
  },
  bookingDelays: {
    examples: {
      cancellation: 'Voorbeeld: een klant kan een afspraak op ${start} annuleren tot ${cancellationEx}',
      latest: 'Voorbeeld: een klant kan een afspraak op ${start} boeken tot ${latestEx}',
      soonest: 'Voorbeeld: een klant kan een afspraak op ${start} boeken vanaf ${soonestEx}',
    },
    labels: {
      asSoonAs: 'Vanaf',
      before: 'voor de afspraak',
      till: 'Tot',
      tillLastMinute: 'Tot het laatste moment voor de afspraak',
    },
    titles: {
      book: 'Online een afspraak boeken',
      cancel: 'Online een afspraak annuleren',
      latest: 'Een klant kan online boeken:',
      latestCancel: 'Een klant kan de afspraak online annuleren:',
      soonest: 'Een klant kan online boeken:',
    },
  },
  closedWarning: 'Online boeken staat uit',
  covid: {
    closed: 'Gesloten',
    opened: 'Open',
  },
  days: {
    long: {
      Fr: 'Vrijdag',
      Mo: 'Maandag',
      Sa: 'Zaterdag',
      Su: 'Zondag',
      Th: 'Donderdag',
      Tu: 'Dinsdag',
      We: 'Woensdag',
    },
    short: {
      Fr: 'Vr',
      Mo: 'Ma',
      Sa: 'Za',
      Su: 'Zo',
      Th: 'Do',
      Tu: 'Di',
      We: 'Wo',
    },
  },
  delays: 'Online boeken: hoe lang vooraf',
  errors: {
    INVALID_RANGE_ERROR: 'Vul geldige openingsuren in',
    MAX_DELAY_ERROR: 'Klanten kunnen hoogstens 5 maanden vooraf boeken',
    MISSING_HOUR_ERROR: 'Vul alle uren in',
    MISSING_QUANTITY_ERROR: 'Vul in hoe lang vooraf',
    ORDER_ERROR: 'Vul de openingsuren in volgorde in',
    OVERLAPPING_RANGES_ERROR: 'Vul geldige openingsuren in',
  },
  exception: {
    fromTo: 'Van ${from} tot en met ${to}',
    on: 'Op ${day}',
  },
  exceptions: 'Uitzonderlijke openingsuren',
  exceptionsInfo: 'Bepaal hier op welke dagen uw salon uitzonderlijk open of gesloten is',
  onlineAppointmentsStatus: 'Online boeken',
  regular: 'Openingsuren van het salon',
  regularInfo: 'Kies de dagen waarop uw salon open is',
  regularText: 'Beheer hier de openingsuren van uw salon',
  regularTextWithAppointments: 'Beheer hier de openingsuren van uw salon en het online boeken',
  unsavedChanges: 'Opgelet, er zijn niet-opgeslagen wijzigingen',
  warningAttendencesWillBeAffected:
    'Opgelet, met uw openingsuren kunnen ook de werkuren van uw medewerkers gewijzigd zijn',
};
