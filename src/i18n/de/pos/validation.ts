export default {
  chargeIsUnknown: 'Der Zahlungsdienst hat nicht geantwortet: Es ist nicht bekannt, was schon online bezahlt wurde.',
  oneCardForEachSale:
    'Dieser Verkauf enthält schon einen Termin, der mit einer Karte gebucht wurde. Kassieren Sie den anderen separat.',
  failed: 'Der Verkauf konnte nicht gespeichert werden. Bitte versuchen Sie es erneut.',
  notKept: 'Der Speicher des Tablets ist voll: Der Verkauf wurde nicht gespeichert.',
  orderIsClosed: 'Diese Bestellung wurde bereits übergeben oder inzwischen storniert.',
  orderIsInHand:
    'Diese Bestellung wird gerade auf einem anderen Tablet bearbeitet. Versuchen Sie es in zwei Minuten erneut.',
  orderIsUnknown:
    'Der Server hat nicht geantwortet: Es ist nicht bekannt, ob diese Bestellung noch offen ist. Bitte versuchen Sie es erneut.',
  packageIsInHand:
    'Dieses Beauty-Paket wird gerade auf einem anderen Tablet benutzt. Versuchen Sie es in zwei Minuten erneut.',
  packageIsSpent:
    'Das Beauty-Paket wurde inzwischen benutzt und reicht nicht mehr. Entfernen Sie es und wählen Sie eine andere Zahlung.',
  rewardIsSpent: 'Die Treueprämie wurde inzwischen eingelöst. Entfernen Sie sie aus dem Verkauf.',
  soldElsewhere: 'Ein anderes Tablet hat den Beleg dieses Termins erstellt, mit dieser Kartenzahlung.',
  visitIsAlsoCharged:
    'Ein Termin, der hier kassiert wurde, wurde auf einem anderen Tablet auch online belastet. Stornieren Sie diesen Beleg und kassieren Sie den Termin erneut: Diese Zahlung steht dann dabei.',
  visitIsCashed: 'Dieser Termin wurde bereits kassiert.',
  visitIsCashedTwice:
    'Ein Termin wurde zweimal kassiert, auf zwei Tablets. Einer der beiden Belege muss storniert und dem Kunden erstattet werden.',
  visitIsInHand:
    'Dieser Termin wird gerade auf einem anderen Tablet kassiert. Versuchen Sie es in zwei Minuten erneut.',
  visitIsPaidByCard:
    'Eine Karte hat diesen Termin schon auf einem anderen Tablet bezahlt. Gehen Sie zurück und kassieren Sie ihn erneut: Diese Zahlung steht dann dabei.',
  visitIsReplaced:
    'Dieser Termin wurde inzwischen im Kalender geändert. Entfernen Sie ihn aus dem Verkauf und kassieren Sie ihn erneut.',
  voucherIsInHand:
    'Dieser Gutschein wird gerade auf einem anderen Tablet benutzt. Versuchen Sie es in zwei Minuten erneut.',
  voucherIsSpent:
    'Der Gutschein wurde inzwischen eingelöst und reicht nicht mehr. Entfernen Sie ihn und wählen Sie eine andere Zahlung.',
};
