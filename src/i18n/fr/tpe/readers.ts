/**
 * Reports in French what happens to a card reader as it is found, paired, connected, edited or
 * removed. Pairing comes before connecting: the pairing success text says that the reader can now
 * be connected. connexionSwaped is for a reader taken over by another tablet, which has to be
 * reconnected here before cards can be accepted. alreadyConnectedSince needs a ${date}, and
 * alreadyConnected says much the same without one. disconnexion, connexionSwaped and discovering
 * have only an error entry, so a success lookup there finds nothing. Lookups must keep the
 * spelling of these keys.
 */
export default {
  connectionInProgress: 'Connexion en cours',
  alreadyConnectedSince: 'Dernière connexion sur un autre appareil le ${date}',
  alreadyConnected: 'Connecté sur un autre appareil',
  toaster: {
    connexion: {
      success: {
        title: 'Appareil connecté',
        description: 'L’appareil ${reader} est connecté à cette tablette.',
      },
      error: {
        title: 'Erreur de connexion',
        description: 'Impossible de se connecter à ${reader}. Vérifiez qu’il est allumé et chargé.',
      },
    },
    disconnexion: {
      error: {
        title: 'Erreur de déconnexion',
        description: 'L’appareil ${reader} n’a pas pu être déconnecté. Réessayez plus tard.',
      },
    },
    connexionSwaped: {
      error: {
        title: '${reader} est utilisé ailleurs',
        description: 'L’appareil a été connecté à une autre tablette. Reconnectez-le ici pour encaisser par carte.',
      },
    },
    discovering: {
      error: {
        title: 'Aucun appareil détecté',
        description: 'Vérifiez qu’un appareil est allumé et chargé à proximité.',
      },
    },
    pairing: {
      success: {
        title: 'Appareil jumelé avec succès',
        description: 'L’appareil ${reader} est jumelé à votre caisse. Vous pouvez désormais le connecter.',
      },
      error: {
        title: 'Erreur de jumelage',
        description:
          'Impossible de vous jumeler à ${reader}, vérifiez qu’il soit allumé, chargé ou que le code de jumelage est correct.',
      },
    },
    editing: {
      success: {
        title: 'Appareil modifié avec succès',
      },
      error: {
        title: "Erreur de modification de l'appareil",
      },
    },
    deleting: {
      success: {
        title: 'Appareil supprimé avec succès',
      },
      error: {
        title: 'Erreur de suppression',
      },
    },
  },
};
