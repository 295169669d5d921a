/**
 * Introduces the salon's and the client's comments in French; both texts end in a space so the
 * comment can follow.
 */
export default {
  business: { comment: 'Commentaire laissé par le salon : ' },
  customer: { comment: 'Commentaire du client : ' },
};
