/**
 * Shared Dutch words and phrases for booking, payment and cancellation settings. Some are
 * fragments meant to surround a value: the free-cancellation texts can read "Gratis annuleren tot
 * 24 uur voor de afspraak". The 25 % minimum deposit is fixed text.
 */
export default {
  apply: 'Toepassen',
  deposit: { minimum: 'Het voorschot is minstens 25 %' },
  freeCancelation: { endPhrase: 'voor de afspraak', label: 'Gratis annuleren tot' },
  hours: 'uur',
  lateChargesValue: 'Kosten bij late annulering',
  noShowChargesValue: 'Kosten bij niet opdagen',
  onlinePayment: 'Online betalen',
  save: 'Opslaan',
  at: 'om',
  atTime: '${date} om ${time}',
  gender: { all: 'Alle klanten', female: 'Vrouwen', kids: 'Kinderen', male: 'Mannen' },
  submit: 'Bevestigen',
};
