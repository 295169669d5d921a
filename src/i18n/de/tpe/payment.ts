/**
 * Words the German messages around a card payment, from checking through success, refusal, abort
 * and refund. The outcomes of one attempt sit together under approuved, so declined, noInternet
 * and error are siblings of success there. A tip has two wordings, and tipsWithName needs a
 * customerName, while tips works without one. Most toasts are objects with a title, but
 * alreadyRefund is a bare string and has to be read differently. The pendingPayment text covers
 * money taken by card for a sale that was never completed; its amount must bring its own currency,
 * so "42,00 €" gives "42,00 € wurden mit Karte bezahlt".
 */
export default {
  refundMessage: 'Der Kunde erhält das Geld auf seine Karte zurück.',
  lostConnection: 'Internetverbindung verloren: Das Kartenterminal kann nicht kassieren.',
  toaster: {
    tips: {
      success: {
        title: 'Der Kunde hat Trinkgeld gegeben!',
      },
    },
    tipsWithName: {
      success: {
        title: '${customerName} hat Trinkgeld gegeben!',
      },
    },
    approuved: {
      success: {
        title: 'Zahlung angenommen',
      },
      declined: {
        title: 'Zahlung abgelehnt',
        description: 'Die Karte wurde abgelehnt. Versuchen Sie es erneut oder wählen Sie eine andere Zahlungsart.',
      },
      noInternet: {
        title: 'Keine Internetverbindung',
        description: 'Teilen Sie zum Beispiel die Verbindung Ihres Telefons und versuchen Sie es erneut.',
      },
      error: {
        title: 'Die Zahlung ist fehlgeschlagen',
        description: 'Es wurde nichts abgebucht. Bitte versuchen Sie es erneut.',
      },
    },
    abort: {
      success: {
        title: 'Die Zahlung wurde abgebrochen',
      },
      error: {
        title: 'Die Zahlung konnte nicht abgebrochen werden',
        description: 'Versuchen Sie es gleich noch einmal.',
      },
    },
    refund: {
      success: {
        title: 'Erstattung durchgeführt',
      },
      alreadyRefund: 'Der Kunde hat das Geld bereits zurückerhalten',
    },
  },
  checking: 'Zahlung wird geprüft …',
  modal: {
    pendingPayment: {
      title: 'Eine Zahlung hat keinen Beleg',
      description: '${amount} wurden mit Karte bezahlt, aber der Verkauf wurde nicht abgeschlossen.',
      submit: 'Beleg erstellen',
    },
  },
};
