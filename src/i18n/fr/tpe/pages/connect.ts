/**
 * Words the French page where a terminal is paired, connected, updated and renamed.
 * availableUpdate_one and availableUpdate_other are the singular and plural of one message: with 1
 * it reads "1 mise à jour disponible", with 3 "3 mises à jour disponibles".
 * disconnectBeforeDiscovering states an order to keep: the connected device is released before a
 * search for nearby ones. The asterisks in modal.pair belong to the labels themselves. The 150 in
 * name.length.error is plain text, so it must follow the limit actually applied.
 */
export default {
  pageTitle: 'Connecter un TPE',
  actions: {
    pair: 'Jumeler un TPE',
    connect: 'Connecter',
    associate: 'Associer',
    disconnect: 'Déconnecter',
    update: 'Mettre à jour',
  },
  pairedReader: {
    title: 'Appareils jumelés',
  },
  availableReaders: {
    title: 'Appareils à proximité',
    researching: 'Recherche ...',
    relaunchSearch: 'Relancer la recherche',
  },
  inProgress: 'Mise à jour en cours',
  availableUpdate_one: '${number} mise à jour disponible',
  availableUpdate_other: '${number} mises à jour disponibles',
  disconnectBeforeDiscovering: "Avant de lancer la recherche d'appareils à proximité, déconnectez l'appareil connecté.",
  fireDiscovering: "Lancer la recherche d'appareils à proximité",
  currentlyDiscovering: 'Recherche des appareils à proximité ...',
  currentlySearching: 'Recherche en cours ...',
  currentlyConnecting: 'En cours de connexion ...',
  currentlyUpdating: 'En cours de mise à jour ...',
  noPairedReaders: 'Aucun appareil jumelé',
  name: {
    length: {
      error: 'Le nom du TPE peut faire 150 caractères maximum.',
    },
  },
  modal: {
    pair: {
      code: 'Code de jumelage *',
      codeInfo: "Le code de jumelage s'affiche sur votre terminal de paiement.",
      name: 'Nom de TPE *',
    },
    edit: {
      title: 'Modifier le TPE',
      rename: 'Renommer',
      readerId: 'ID de lecteur',
      serialNumber: 'Numéro de série',
      type: 'Modèle',
    },
  },
};
