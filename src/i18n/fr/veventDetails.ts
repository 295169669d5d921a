export default {
  customer: { comment: 'Commentaire du client : ' },
};
