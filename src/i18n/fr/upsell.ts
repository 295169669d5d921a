/**
 * Supplies the French sales pages for six optional features, and the form that asks for their
 * activation. Each feature has requestNotSent, the pitch, and requestSent, the thanks. info
 * changes shape between them: an object of separate lines before the request, a single string
 * after it. The lines differ by feature, as onlinePayment has three headings and a footer, while
 * timeClock adds a subtitle and a condition. In tpe, info2dynamic supplies the % and € signs
 * itself, so the fees must be bare numbers: 2 and 0.1 give "2% + 0.1€ ht par transaction". The
 * thanks are repeated in every feature, so a rewording must be made six times.
 */
export default {
  common: {
    buttonSubmit: 'Demander l’activation',
    inputErrorName: 'Entrez un nom',
    inputErrorNumber: 'Entrez un numéro de téléphone valide',
    inputName: 'Votre nom',
    notSent: "La demande n'a pas pu être envoyée. Vérifiez la connexion et réessayez.",
  },
  pos: {
    requestNotSent: {
      title: 'Encaissez sur la même tablette que votre agenda',
      info: {
        titleInfo: 'Avec la caisse :',
        info1: 'Un ticket en deux gestes, depuis le rendez-vous',
        info2: 'Vos stocks se mettent à jour à chaque vente',
        info3: 'Cartes cadeaux, cures et fidélité sont déjà dedans',
        info4: "Le chiffre d'affaires du jour, par collaborateur",
        info5: 'Des données prêtes pour votre comptable',
      },
    },
    requestSent: {
      title: 'Merci pour votre demande !',
      info: 'Un conseiller vous appelle très bientôt.',
    },
  },
  clickAndShop: {
    requestNotSent: {
      title: 'Vendez vos produits en ligne',
      info: {
        titleInfo: 'Avec la boutique en ligne :',
        info1: 'Vos clients commandent à toute heure',
        info2: 'Ils passent prendre leur commande, ou la reçoivent chez eux',
        info3: 'Votre stock est le même en ligne et au salon',
      },
    },
    requestSent: {
      title: 'Merci pour votre demande !',
      info: 'Un conseiller vous appelle très bientôt.',
    },
  },
  onlinePayment: {
    requestNotSent: {
      title: "Ne perdez plus d'argent avec les rendez-vous manqués",
      info: {
        info1: 'Vos clients laissent leur carte, un acompte ou la totalité à la réservation',
        info2: "Vous fixez les pénalités d'une annulation tardive",
        info3: "L'argent arrive chaque semaine sur votre compte",
        titleInfo1: "Moins d'oublis.",
        titleInfo2: "Moins de trous dans l'agenda.",
        titleInfo3: 'Le paiement en ligne, simplement.',
        footerInfo: 'Sans abonnement : vous ne payez que ce que vous utilisez.',
      },
    },
    requestSent: {
      title: 'Merci pour votre demande !',
      info: 'Un conseiller vous appelle très bientôt.',
    },
  },
  tpe: {
    requestNotSent: {
      title: 'Un terminal de paiement relié à votre caisse',
      info: {
        titleInfo: 'Avec le terminal de paiement :',
        info1: "Le montant arrive tout seul sur le terminal : plus d'erreur de saisie",
        info2dynamic:
          "Une tarification claire et transparente ! ${percentageFee}% + ${fixedFee}€ ht par transaction... Et c'est tout.",
        info3: 'Le pourboire se laisse directement sur le terminal',
        info4: 'Toutes vos transactions sont dans BrivanePro',
      },
    },
    requestSent: {
      title: 'Merci pour votre demande !',
      info: 'Un conseiller vous appelle très bientôt.',
    },
  },
  miniSite: {
    requestNotSent: {
      title: 'Votre salon mérite son propre site',
      info: {
        titleInfo: 'Avec le site dédié :',
        info1: 'Un site à vos couleurs, avec vos photos et vos prestations',
        info2: 'La réservation en ligne y est intégrée',
        info3: 'Vos horaires y sont toujours à jour',
      },
    },
    requestSent: {
      title: 'Merci pour votre demande !',
      info: 'Un conseiller vous appelle très bientôt.',
    },
  },
  timeClock: {
    requestNotSent: {
      title: 'La pointeuse de votre équipe, sur la tablette',
      subTitle: 'Les heures de travail, sans feuille ni calcul.',
      info: {
        titleInfo: 'Avec la pointeuse :',
        info1: 'Chacun pointe avec son propre code',
        info2: 'Les heures supplémentaires se calculent toutes seules',
        info3: "Retards et absences se lisent d'un coup d'œil",
        info4: 'Les relevés partent en un geste chez votre comptable',
        descriptionInfo: "L'employeur doit pouvoir montrer les heures faites par chacun.",
        conditionInfo: "Chaque collaborateur a besoin d'un agenda dans BrivanePro.",
      },
    },
    requestSent: {
      title: 'Merci pour votre demande !',
      info: 'Un conseiller vous appelle très bientôt.',
    },
  },
};
