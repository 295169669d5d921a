/**
 * Kinds of reward in the accusative, so they can follow a verb within a sentence.
 */
export default {
  discount: 'einen Rabatt',
  custom: 'ein eigenes Geschenk',
};
