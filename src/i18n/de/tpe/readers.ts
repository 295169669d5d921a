/**
 * Words the German status lines and toasts for finding, pairing, connecting, editing and deleting
 * card readers. Pairing and connecting are separate steps: the pairing success text tells the user
 * that the device can now be connected, and its error text also mentions the code. A reader held
 * by another tablet has two status lines, one with a ${date} and one for when no date is to be
 * shown. The marker ${reader} moves between title and description; connexionSwaped has it in the
 * title, and discovering has none because no device was found. Editing and deleting toasts carry a
 * title without a description, so a caller can't count on both fields.
 */
export default {
  connectionInProgress: 'Wird verbunden',
  alreadyConnectedSince: 'Zuletzt mit einem anderen Tablet verbunden: ${date}',
  alreadyConnected: 'Mit einem anderen Tablet verbunden',
  toaster: {
    connexion: {
      success: {
        title: 'Gerät verbunden',
        description: 'Das Gerät ${reader} ist mit diesem Tablet verbunden.',
      },
      error: {
        title: 'Verbindungsfehler',
        description: '${reader} konnte nicht verbunden werden. Prüfen Sie, ob das Gerät eingeschaltet und geladen ist.',
      },
    },
    disconnexion: {
      error: {
        title: 'Fehler beim Trennen',
        description: 'Das Gerät ${reader} konnte nicht getrennt werden. Versuchen Sie es später erneut.',
      },
    },
    connexionSwaped: {
      error: {
        title: '${reader} wird anderswo genutzt',
        description:
          'Das Gerät wurde mit einem anderen Tablet verbunden. Verbinden Sie es hier erneut, um Karten anzunehmen.',
      },
    },
    discovering: {
      error: {
        title: 'Kein Gerät gefunden',
        description: 'Prüfen Sie, ob ein Gerät in der Nähe eingeschaltet und geladen ist.',
      },
    },
    pairing: {
      success: {
        title: 'Gerät gekoppelt',
        description: 'Das Gerät ${reader} ist mit Ihrer Kasse gekoppelt. Sie können es jetzt verbinden.',
      },
      error: {
        title: 'Fehler beim Koppeln',
        description:
          '${reader} konnte nicht gekoppelt werden. Prüfen Sie, ob das Gerät eingeschaltet und geladen ist und ob der Code stimmt.',
      },
    },
    editing: {
      success: {
        title: 'Gerät geändert',
      },
      error: {
        title: 'Das Gerät konnte nicht geändert werden',
      },
    },
    deleting: {
      success: {
        title: 'Gerät gelöscht',
      },
      error: {
        title: 'Fehler beim Löschen',
      },
    },
  },
};
