/**
 * Collects short French texts shared by several places, among them booking terms, client types and
 * buttons. The 25 % minimum deposit is fixed in the sentence, so a visit of 80 € means at least 20
 * €. The two freeCancelation parts enclose a duration: "Annulation gratuite jusqu'à", 24 heures,
 * "avant le rendez-vous".
 */
export default {
  apply: 'Appliquer',
  deposit: { minimum: "L'acompte est d'au moins 25 %" },
  freeCancelation: { endPhrase: 'avant le rendez-vous', label: "Annulation gratuite jusqu'à" },
  hours: 'heures',
  lateChargesValue: 'Pénalité annulation tardive',
  noShowChargesValue: 'Pénalité non venu',
  onlinePayment: 'Paiement en ligne',
  save: 'Enregistrer',
  at: 'à',
  atTime: '${date} à ${time}',
  gender: { all: 'Tout type de client', female: 'Femme', kids: 'Enfants', male: 'Homme' },
  submit: 'Valider',
};
