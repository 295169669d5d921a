export default {
  connectionInProgress: 'Wordt verbonden',
  alreadyConnectedSince: 'Laatst verbonden met een andere tablet op ${date}',
  alreadyConnected: 'Verbonden met een andere tablet',
  toaster: {
    connexion: {
      success: {
        title: 'Toestel verbonden',
        description: 'Het toestel ${reader} is met deze tablet verbonden.',
      },
      error: {
        title: 'Verbindingsfout',
        description:
          'Er kon geen verbinding worden gemaakt met ${reader}. Controleer of het toestel aan staat en opgeladen is.',
      },
    },
    disconnexion: {
      error: {
        title: 'Fout bij het loskoppelen',
        description: 'Het toestel ${reader} kon niet worden losgekoppeld. Probeer het later opnieuw.',
      },
    },
    connexionSwaped: {
      error: {
        title: '${reader} wordt elders gebruikt',
        description:
          'Het toestel werd met een andere tablet verbonden. Verbind het hier opnieuw om kaarten te aanvaarden.',
      },
    },
    discovering: {
      error: {
        title: 'Geen toestel gevonden',
        description: 'Controleer of er in de buurt een toestel aan staat en opgeladen is.',
      },
    },
    pairing: {
      success: {
        title: 'Toestel gekoppeld',
        description: 'Het toestel ${reader} is met uw kassa gekoppeld. U kunt het nu verbinden.',
      },
      error: {
        title: 'Fout bij het koppelen',
        description:
          '${reader} kon niet worden gekoppeld. Controleer of het toestel aan staat en opgeladen is en of de code klopt.',
      },
    },
    editing: {
      success: {
        title: 'Toestel gewijzigd',
      },
      error: {
        title: 'Het toestel kon niet worden gewijzigd',
      },
    },
    deleting: {
      success: {
        title: 'Toestel verwijderd',
      },
      error: {
        title: 'Fout bij het verwijderen',
      },
    },
  },
};
