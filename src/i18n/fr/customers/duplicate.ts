/**
 * Explains in French how two records of the same client are merged and what becomes of their data.
 * The short headings end in a colon and the matching sentences begin in lower case, because they
 * read on from them. Appointments, packages and notes of both records are kept. Loyalty cards are
 * kept as well, but points on the same card are added up, so 30 and 20 become 50. Two accounts
 * created online are never merged, and the bulk merge offered for many duplicates can't be undone;
 * both warnings must survive any rewording.
 */
export default {
  apt: 'Rendez-vous :',
  bothAppointments: "les rendez-vous des deux fiches sont conservés et s'ajoutent dans la fiche fusionnée.",
  bothLoyaltyCards:
    'les cartes de fidélité des deux fiches sont conservées. Si les deux clients ont la même carte, leurs points et leurs gains sont additionnés.',
  customerInfos: 'Informations client :',
  cures: 'Cures :',
  curesPreserved: 'les cures des deux fiches sont conservées.',
  duplicatesDetected:
    'Voici les fiches qui semblent correspondre au même client. Choisissez les informations à conserver, puis fusionnez les deux fiches.',
  forInfo:
    "Seules les fiches dont le nom, le téléphone ou l'e-mail sont proches sont proposées ici. Deux comptes créés en ligne ne sont jamais fusionnés.",
  ifTooManyDuplicates:
    'Si vos doublons sont très nombreux, contactez-nous : nous pouvons tous les fusionner automatiquement. Cette opération est irréversible.',
  infosConcatened: "les notes des deux fiches sont conservées, l'une après l'autre.",
  knowMore: 'En savoir plus',
  loyaltyCard: 'Cartes de fidélité :',
  mask: 'Masquer',
  moreInfo: 'Ce que devient chaque information lors de la fusion :',
  noMoreDuplicate: "Le fichier client n'a plus de doublons.",
};
