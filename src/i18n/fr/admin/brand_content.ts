/**
 * Words the French admin page that links content supplied by partner brands to the salon's
 * services. The info texts explain the feature: brands provide texts, photos and videos, a limited
 * number of them take part, and clients see the content while booking online. A service that
 * already has such content calls for forceMessage, which asks before replacing the link. The
 * previewInfo group covers looking through the images, with next and previous, before choosing.
 */
export default {
  associatedContent: 'Contenu déjà associé',
  associatedTitle: 'Associer un contenu de marque',
  brand: 'Marque',
  brandNameLabel: 'Contenu de marque',
  forceMessage:
    'Certaines de ces prestations sont déjà associées à un contenu de marque. Souhaitez-vous les remplacer ?',
  info1: 'Les marques partenaires vous proposent des textes, des photos et des vidéos qui présentent leurs produits.',
  info2: 'Cette fonctionnalité est en phase pilote avec un nombre limité de marques.',
  info3: 'Associez un contenu à vos prestations : vos clients le verront au moment de prendre rendez-vous en ligne.',
  manage: 'Gérer',
  preview: 'Aperçu',
  previewInfo: {
    choose: 'Choisir',
    modalTitle: 'Aperçu du contenu',
    next: 'Image suivante',
    previous: 'Image précédente',
    serviceTitle: 'Votre prestation',
  },
  range: 'Gamme',
  relatedServices: 'Prestations associées',
  selectService: 'Prestations',
  serviceName: 'Nom du contenu',
};
