export default {
  refundMessage: 'De klant wordt terugbetaald op de kaart.',
  lostConnection: 'Internetverbinding verbroken: de betaalterminal kan niet afrekenen.',
  toaster: {
    tips: {
      success: {
        title: 'De klant heeft fooi gegeven!',
      },
    },
    tipsWithName: {
      success: {
        title: '${customerName} heeft fooi gegeven!',
      },
    },
    approuved: {
      success: {
        title: 'Betaling aanvaard',
      },
      declined: {
        title: 'Betaling geweigerd',
        description: 'De kaart werd geweigerd. Probeer het opnieuw of kies een andere betaalwijze.',
      },
      noInternet: {
        title: 'Geen internetverbinding',
        description: 'Deel bijvoorbeeld de verbinding van uw telefoon en probeer het opnieuw.',
      },
      error: {
        title: 'De betaling is niet gelukt',
        description: 'Er werd niets afgeschreven. Probeer het opnieuw.',
      },
    },
    abort: {
      success: {
        title: 'De betaling werd afgebroken',
      },
      error: {
        title: 'De betaling kon niet worden afgebroken',
        description: 'Probeer het zo meteen opnieuw.',
      },
    },
    refund: {
      success: {
        title: 'Terugbetaling uitgevoerd',
      },
      alreadyRefund: 'De klant werd al terugbetaald',
    },
  },
  checking: 'Betaling wordt nagekeken…',
  modal: {
    pendingPayment: {
      title: 'Een betaling heeft geen ticket',
      description: 'Er werd ${amount} met de kaart betaald, maar de verkoop werd niet afgesloten.',
      submit: 'Ticket maken',
    },
  },
};
