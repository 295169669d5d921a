/**
 * Dutch labels that end in a space, so that a comment can follow directly.
 */
export default {
  business: { comment: 'Opmerking van het salon: ' },
  customer: { comment: 'Opmerking van de klant: ' },
};
