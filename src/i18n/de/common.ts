/**
 * General German texts for actions, booking charges and customer groups. freeCancelation comes in
 * two parts around a period: "Kostenlose Stornierung bis", then for example "24 Stunden", then
 * "vor dem Termin".
 */
export default {
  apply: 'Anwenden',
  deposit: { minimum: 'Die Anzahlung beträgt mindestens 25 %' },
  freeCancelation: { endPhrase: 'vor dem Termin', label: 'Kostenlose Stornierung bis' },
  hours: 'Stunden',
  lateChargesValue: 'Gebühr bei später Absage',
  noShowChargesValue: 'Gebühr bei Nichterscheinen',
  onlinePayment: 'Onlinezahlung',
  save: 'Speichern',
  at: 'um',
  atTime: '${date} um ${time}',
  gender: { all: 'Alle Kunden', female: 'Frauen', kids: 'Kinder', male: 'Männer' },
  submit: 'Bestätigen',
};
