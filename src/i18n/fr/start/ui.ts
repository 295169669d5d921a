/**
 * Words the French messages for a wrong clock setting, a lost connection, a crash and unsaved
 * changes. failure concerns a whole screen and asks for a reload, while layerFailure concerns one
 * window that has closed and leaves other entries in place. connectionLostFat is for an outage
 * that lasts, and says that changes will be sent later.
 */
export default {
  autoTimeError: "L'heure de votre appareil n'est pas réglée automatiquement",
  autoTimeErrorSubtitle: "Activez la date et l'heure automatiques dans les réglages de l'appareil pour continuer.",
  connectionLost: 'Connexion perdue',
  connectionLostDetailsLink: 'En savoir plus',
  connectionLostFat: 'Toujours pas de connexion. Vos modifications seront envoyées plus tard.',
  failure: 'Cet écran a rencontré un problème',
  failureSubtitle: "Vos données sont en sécurité. Rechargez l'application pour continuer.",
  layerFailure: "Cette fenêtre a rencontré un problème et s'est fermée",
  layerFailureSubtitle: 'Vos autres saisies sont toujours là.',
  offlineError: 'Vous êtes hors ligne',
  offlineErrorSubtitle: 'Vérifiez la connexion Internet de votre appareil.',
  tryAgain: 'Réessayer',
  unsavedChanges: {
    discard: 'Ne pas enregistrer',
    prompt: 'Vous avez des changements non sauvegardés',
    save: 'Enregistrer',
  },
};
