export default {
  failed: 'Der Verkauf konnte nicht gespeichert werden. Bitte versuchen Sie es erneut.',
  notKept: 'Der Speicher des Tablets ist voll: Der Verkauf wurde nicht gespeichert.',
  notRefunded: 'Der einbehaltene Betrag konnte nicht verbucht werden: Der Kunde hat keine Rückerstattung erhalten.',
  visitIsCashed: 'Dieser Termin wurde bereits abkassiert.',
};
