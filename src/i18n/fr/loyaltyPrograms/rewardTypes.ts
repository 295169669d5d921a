/**
 * French names for the reward kinds, with their article so they fit inside a sentence.
 */
export default {
  discount: 'une remise',
  custom: 'un cadeau personnalisé',
};
