export default {
  refundedNotCancelled:
    'Ein Beleg wurde auf die Karte des Kunden erstattet, aber nicht storniert. Stornieren Sie ihn: Nichts wird doppelt erstattet.',
  showRefunded: 'Beleg ansehen',
  cardNeedsConnection:
    'Ohne Verbindung kann eine Kartenzahlung nicht erstattet werden: Der Beleg wird nicht storniert.',
  cardRefused:
    'Die Erstattung auf die Karte wurde abgelehnt: Der Beleg wird nicht storniert. Entfernen Sie diese Zahlung, um anders zu erstatten.',
  cardUnanswered:
    'Der Zahlungsdienst hat nicht geantwortet: Der Beleg wird nicht storniert. Versuchen Sie es erneut, nichts wird doppelt erstattet.',
  paidOnce:
    'Ein anderer Beleg nennt dieselbe Kartenzahlung: Der Kunde hat nur einmal bezahlt, es wird nichts erstattet.',
  noOfflineRefund:
    'Ohne Verbindung können die Termine dieses Belegs nicht geladen werden: Er kann nicht storniert werden.',
  isInHand: 'Dieser Beleg wird gerade auf einem anderen Tablet storniert. Versuchen Sie es in zwei Minuten erneut.',
  hasChanged: 'Der Betrag der Erstattung hat sich inzwischen geändert. Prüfen Sie ihn, bevor Sie erstatten.',
  failed: 'Der Beleg konnte nicht storniert werden. Bitte versuchen Sie es erneut.',
  notKept: 'Der Speicher des Tablets ist voll: Der Beleg wurde nicht storniert.',
  refund: 'Erstatten',
  regularize: 'Nachkassieren',
  cancelledReceiptAmount: 'Betrag des Belegs',
  amountAlreadyPaid: 'Bereits bezahlt',
  cureAlreadyConsumedAmount: 'Genutzte Behandlungen',
  curesAndDeadlinesInfo: 'Genutzte Behandlungen und offene Raten werden von der Erstattung abgezogen.',
  deadlinesInfo: 'Nur bereits bezahlte Raten werden erstattet; die übrigen entfallen.',
  curesInfo: 'Bereits genutzte Behandlungen werden nicht erstattet.',
};
