import type { Salon } from '../salon';

/** What clients of the salon in Lyon say about it, and what it tells them. */
export const messages: Required<Pick<Salon, 'opinions' | 'campaigns' | 'notices'>> = {
  opinions: {
    published: [
      { stars: 5, text: 'Accueil chaleureux et couleur exactement comme je la voulais. Je ressors ravie !' },
      { stars: 5, text: 'Toujours à l’heure, toujours à l’écoute.', answer: 'Merci de votre fidélité, à très vite !' },
      { stars: 5 },
      { stars: 4, text: 'Très belle coupe. Un peu d’attente ce jour-là, mais le thé était délicieux.' },
      { stars: 5, text: 'Le massage du cuir chevelu vaut à lui seul le détour.' },
      { stars: 5 },
      {
        stars: 3,
        text: 'Bon résultat, mais la musique était trop forte pour moi.',
        answer: 'Merci de nous l’avoir dit : le volume baisse désormais en matinée.',
      },
      { stars: 5, text: 'On m’a conseillé sans me pousser à l’achat, c’est rare.' },
      { stars: 4 },
      { stars: 5, text: 'Mon fils a adoré, et la coupe tient bien.' },
      { stars: 5, text: 'Un lieu superbe dans un ancien atelier, et une équipe aux petits soins.' },
      { stars: 5 },
      { stars: 4, text: 'Brushing impeccable, il a tenu trois jours.' },
      {
        stars: 2,
        text: 'La patine a viré après deux shampoings.',
        answer: 'Nous en sommes désolés. Passez nous voir : la retouche vous est offerte.',
      },
      { stars: 5, text: 'Enfin quelqu’un qui sait couper les cheveux bouclés !' },
      { stars: 5 },
      { stars: 5, text: 'Prise de rendez-vous en ligne très simple.' },
      { stars: 4, text: 'Soin du visage très relaxant, cabine un peu fraîche.' },
      { stars: 5, text: 'Barbe taillée au millimètre.', answer: 'Merci, Yanis est très touché !' },
      { stars: 5 },
      { stars: 5, text: 'Je recommande les yeux fermés.' },
      { stars: 4 },
      { stars: 5, text: 'Une heure rien que pour moi, quel bonheur.' },
      { stars: 5, text: 'Très bon rapport qualité-prix pour le quartier.' },
      { stars: 3, text: 'Correct, sans plus.' },
      { stars: 5 },
      { stars: 5, text: 'Le diagnostic avant la couleur fait toute la différence.' },
      { stars: 5, text: 'Léonie a sauvé ma couleur ratée à la maison, mille mercis.' },
      { stars: 4, text: 'Accueil souriant, coupe soignée.' },
    ],
    pending: [
      { stars: 4, text: 'Très contente de ma coupe. J’aurais aimé un café pendant la pause couleur.' },
      { stars: 5, text: 'Parfait du début à la fin !' },
    ],
    rejected: { stars: 1, text: 'Moins cher chez Coiff’Éclair, 12 € la coupe, venez nombreux !' },
  },
  campaigns: {
    punctual: [
      {
        status: 'toConfirm',
        text: 'Maison Solvène : -15 % sur tous les soins du cheveu jusqu’à la fin du mois. Prenez rendez-vous !',
        ahead: 9,
      },
      {
        status: 'scheduled',
        text: 'Une soirée couleur chez Maison Solvène : diagnostic offert et patine à 15 €. À très vite !',
        ahead: 5,
      },
      {
        status: 'sent',
        text: 'Nouveau chez Maison Solvène : le bain de vapeur aux herbes. 20 minutes de douceur pour 18 €.',
        ahead: -8,
      },
      {
        status: 'sent',
        text: 'Maison Solvène ouvre le jeudi jusqu’à 20 h. Passez après le travail !',
        ahead: -20,
      },
      { status: 'cancelled', text: 'Gagnez un voyage avec Maison Solvène !', ahead: -15 },
    ],
    automated: [
      {
        status: 'scheduled',
        rule: 'birthday',
        text: 'Bientôt votre anniversaire : Maison Solvène vous offre 10 % sur votre prochaine visite.',
        ahead: -60,
      },
      {
        status: 'scheduled',
        rule: 'new_client',
        months: 1,
        text: 'Merci de votre première visite ! Un soin profond vous attend pour la deuxième.',
        ahead: 10,
      },
      {
        status: 'suspended',
        rule: 'not_retake_rdv',
        months: 3,
        text: 'Vos pointes ont poussé ? Maison Solvène vous réserve une place cette semaine.',
        ahead: -40,
      },
      {
        status: 'stopped',
        rule: 'not_retake_rdv',
        months: 6,
        text: 'Vous nous manquez ! -10 % sur votre retour chez Maison Solvène.',
        ahead: -200,
      },
      {
        status: 'toConfirm',
        rule: 'new_client',
        months: 2,
        text: 'Déjà deux mois ! Et si nous rafraîchissions votre coupe ?',
        ahead: 6,
      },
      { status: 'cancelled', rule: 'birthday', text: 'Joyeux anniversaire ! Tout est gratuit !', ahead: -60 },
    ],
  },
  notices: [
    { type: 'review', payload: { totalCount: 2, expiringCount: 0 }, hoursAgo: 3, isRead: false },
    {
      type: 'global',
      payload: { text: 'Les nouvelles statistiques comparent votre mois avec celui de l’année dernière.' },
      hoursAgo: 26,
      isRead: false,
    },
    { type: 'deferredPaymentReminder', hoursAgo: 50, isRead: true },
    { type: 'appUpdate', payload: { text: 'Votre application est à jour.' }, hoursAgo: 75, isRead: true },
  ],
};
