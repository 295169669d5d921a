export default {
  customer: { comment: 'Opmerking van de klant: ' },
};
