/**
 * Tells the user in French why the terminal is not ready yet, and offers to go on without a tip.
 */
export default {
  noTips: 'Sans pourboire',
  terminalUpdating: 'Le terminal se met à jour…',
  terminalConnecting: 'Connexion du terminal…',
  noTerminalConnected: 'Aucun terminal n’est connecté.',
};
