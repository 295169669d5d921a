/**
 * Explains online gift cards to a salon in French. The explanation string ends with a colon and
 * announces three uses, so case1 to case3 have to follow it in that order. validityPeriod stops
 * before its duration, and month supplies the unit.
 */
export default {
  canActivate: 'Vous choisissez dans votre espace professionnel les prestations que vos clients peuvent offrir.',
  case1: '– Il réserve en ligne : la prestation offerte est déjà payée.',
  case2: "– Il vient au salon : vous l'encaissez avec son code.",
  case3: '– Il choisit une prestation plus chère : il paie la différence.',
  conditions: 'Conditions',
  explanation: "Celui qui reçoit la carte cadeau l'utilise de trois façons :",
  functioning: 'Les cartes cadeaux en ligne',
  month: 'mois',
  validityPeriod: 'Les prestations offertes restent valables',
  weeklyPayments: "L'argent des cartes vendues arrive chaque semaine sur votre compte bancaire.",
};
