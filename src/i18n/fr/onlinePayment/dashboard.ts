/**
 * French texts for setting up online payment: deposit, commission, service settings and
 * confirmations. The _one and _other pairs are plural forms and need the same placeholders: a
 * selectedPrestationsNumber of 1 ends in '1 prestation', 3 in '3 prestations'. Under French plural
 * rules 0 takes the _one form too. The deposit texts set out two cases: with a deposit the rest is
 * paid at the salon, without one the full price is paid at booking.
 */
export default {
  activateTitle: 'Conditions du paiement en ligne',
  assignFees: { title: 'Qui paie la commission du paiement en ligne ?' },
  bottomNav: {
    activateOnlinePayment_one: 'Paiement en ligne pour ${selectedPrestationsNumber} prestation',
    activateOnlinePayment_other: 'Paiement en ligne pour ${selectedPrestationsNumber} prestations',
  },
  deposit: {
    text1: 'Vos clients paient un acompte à la réservation, et le reste au salon.',
    text2: 'Sans acompte, ils paient la totalité à la réservation.',
    title: 'Demander un acompte',
  },
  prestationSettings: {
    allServicesText: 'Activer le paiement en ligne pour toutes les prestations',
    text: 'Activez le paiement en ligne pour toutes vos prestations, ou choisissez celles que vous voulez régler à part.',
    title: 'Réglages des prestations',
  },
  stripe: { myAccount: 'Mon compte', myTransfers: 'Mes virements' },
  title: 'Paiement en ligne',
  toaster: {
    onSuccess: {
      allText: "Le paiement en ligne a bien été activé sur l'ensemble de vos prestations.",
      title: 'Paiement en ligne activé !',
    },
    settingsOn: {
      text_one: 'Les paramètres ont bien été appliqués sur votre prestation',
      text_other: 'Les paramètres ont bien été appliqués sur vos prestations',
      title: 'Paramètres enregistrés',
    },
  },
  warning: { noPrestation: { text: 'Aucune prestation activée pour le moment' }, title: 'Attention' },
};
