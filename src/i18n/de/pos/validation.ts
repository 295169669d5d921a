export default {
  failed: 'Der Verkauf konnte nicht gespeichert werden. Bitte versuchen Sie es erneut.',
  notKept: 'Der Speicher des Tablets ist voll: Der Verkauf wurde nicht gespeichert.',
  notRefunded: 'Der einbehaltene Betrag konnte nicht verbucht werden: Der Kunde hat keine Rückerstattung erhalten.',
  packageIsSpent:
    'Das Beauty-Paket wurde inzwischen benutzt und reicht nicht mehr. Entfernen Sie es und wählen Sie eine andere Zahlung.',
  visitIsCashed: 'Dieser Termin wurde bereits abkassiert.',
  voucherIsSpent:
    'Der Gutschein wurde inzwischen eingelöst und reicht nicht mehr. Entfernen Sie ihn und wählen Sie eine andere Zahlung.',
};
