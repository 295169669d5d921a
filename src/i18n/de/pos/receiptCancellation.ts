export default {
  noOfflineRefund:
    'Ohne Verbindung können die Termine dieses Belegs nicht geladen werden: Er kann nicht storniert werden.',
  failed: 'Der Beleg konnte nicht storniert werden. Bitte versuchen Sie es erneut.',
  notKept: 'Der Speicher des Tablets ist voll: Der Beleg wurde nicht storniert.',
  refund: 'Erstatten',
  regularize: 'Korrigieren',
  cancelledReceiptAmount: 'Betrag des Belegs',
  amountAlreadyPaid: 'Bereits bezahlt',
  cureAlreadyConsumedAmount: 'Genutzte Behandlungen der Kur',
  curesAndDeadlinesInfo: 'Genutzte Behandlungen und offene Raten werden von der Erstattung abgezogen.',
  deadlinesInfo: 'Nur bereits bezahlte Raten werden erstattet; die übrigen entfallen.',
  curesInfo: 'Bereits genutzte Behandlungen werden nicht erstattet.',
};
