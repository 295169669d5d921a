export default {
  business: { comment: 'Commentaire du salon : ' },
  customer: { comment: 'Commentaire du client : ' },
};
