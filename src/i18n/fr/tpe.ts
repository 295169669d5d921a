/**
 * Names the French menu entries for the payment terminal, from discovering it to connecting and
 * setting it up.
 */
export default {
  menu: {
    cgs: 'CGS',
    connect: 'Connecter un TPE',
    main: 'Terminal de paiement',
    promote: 'Découvrez le terminal de paiement',
    settings: 'Réglages',
  },
};
