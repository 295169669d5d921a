/**
 * Words the switch for the waiting list in French. The top-level activated and deactivated are
 * short states, while those under toast are full sentences confirming the change.
 */
export default {
  activateQuestionTitle: "Souhaitez-vous activer la liste d'attente ?",
  activated: 'Activé',
  deactivated: 'Désactivé',
  title: "Activation de la liste d'attente",
  toast: {
    activated: { text: "Vous avez activé la liste d'attente." },
    deactivated: { text: "Vous avez désactivé la liste d'attente." },
    settings: { title: 'Paramètres enregistrés' },
  },
};
