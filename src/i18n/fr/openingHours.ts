/**
 * French texts for opening hours, exceptional hours, online booking delays and the displayed
 * agenda range. appInfo separates agenda hours from opening hours: the former have no effect on
 * online booking and default to the establishment's earliest and latest hours. The delay labels
 * are fragments read around a value, 'À partir de' before it and 'avant son RDV' after it. The day
 * keys are two-letter English codes, so Tu is Mardi and Th is Jeudi, and they are listed
 * alphabetically, so iterating over them does not give week order. INVALID_RANGE_ERROR and
 * OVERLAPPING_RANGES_ERROR share one wording.
 */
export default {
  addRange: "Ajouter une plage d'ouverture",
  app: "Horaires affichés dans l'agenda",
  appInfo:
    "Définissez ici les horaires d'affichage de votre agenda Pro. Ces horaires n'apparaissent pas sur le portail et n'ont pas d'incidence sur la prise de RDV en ligne. Par défaut, ils vont du plus tôt au plus tard des horaires de l'établissement.",
  appInfoLabels: {
    from: "Afficher l'agenda de",
    to: 'à',
  },
  bookingDelays: {
    examples: {
      cancellation: "Exemple: un client peut annuler son RDV pour le ${start} jusqu'au ${cancellationEx}",
      latest: "Exemple: un client peut prendre RDV pour le ${start} jusqu'au ${latestEx}",
      soonest: 'Exemple: un client peut prendre RDV pour le ${start} à partir du ${soonestEx}',
    },
    labels: {
      asSoonAs: 'À partir de',
      before: 'avant son RDV',
      till: "Jusqu'à",
      tillLastMinute: "Jusqu'au dernier moment avant son RDV",
    },
    titles: {
      book: 'Délais de prise de RDV en ligne',
      cancel: "Délais d'annulation de RDV en ligne",
      latest: 'Un client peut prendre RDV en ligne:',
      latestCancel: 'Un client peut annuler son RDV en ligne:',
      soonest: 'Un client peut prendre RDV en ligne:',
    },
  },
  closedWarning: 'Réservation en ligne fermée',
  covid: {
    closed: 'Fermée',
    opened: 'Ouverte',
  },
  days: {
    long: {
      Fr: 'Vendredi',
      Mo: 'Lundi',
      Sa: 'Samedi',
      Su: 'Dimanche',
      Th: 'Jeudi',
      Tu: 'Mardi',
      We: 'Mercredi',
    },
    short: {
      Fr: 'Ve',
      Mo: 'Lu',
      Sa: 'Sa',
      Su: 'Di',
      Th: 'Je',
      Tu: 'Ma',
      We: 'Me',
    },
  },
  delays: 'Délais RDV en ligne',
  errors: {
    INVALID_RANGE_ERROR: 'Merci de saisir des plages horaires valides',
    MAX_DELAY_ERROR: "Il est possible d'ouvrir la prise de RDV jusqu'à 5 mois",
    MISSING_HOUR_ERROR: 'Merci de renseigner tous les horaires',
    MISSING_QUANTITY_ERROR: 'Merci de saisir un délai',
    ORDER_ERROR: "Merci de renseigner les horaires dans l'ordre",
    OVERLAPPING_RANGES_ERROR: 'Merci de saisir des plages horaires valides',
  },
  exception: {
    fromTo: 'Du ${from} au ${to}',
    on: 'Le ${day}',
  },
  exceptions: "Horaires exceptionnels de l'établissement",
  exceptionsInfo: 'Définissez ici les ouvertures et fermetures exceptionnelles de votre établissement',
  onlineAppointmentsStatus: 'Prise de RDV en ligne',
  regular: "Horaires de l'établissement",
  regularInfo: "Merci de sélectionner les jours d'ouverture",
  regularText: "Gérez ici les horaires d'ouverture de votre établissement",
  regularTextWithAppointments: "Gérez ici les horaires d'ouverture de votre établissement et la prise de RDV en ligne",
  unsavedChanges: 'Attention, vous avez des modifications non sauvegardées',
  warningAttendencesWillBeAffected:
    "Attention, suite à la modification de vos horaires d'ouverture, les horaires de présence de vos collaborateurs peuvent avoir été modifiés",
};
