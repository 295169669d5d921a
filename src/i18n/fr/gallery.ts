/**
 * French headings for a component gallery, including its settings and calls.
 */
export default {
  calls: 'Appels',
  inputs: 'Réglages',
  newLook: 'Nouvelle apparence',
  title: 'Galerie de composants',
};
