export default {
  pedicure: 'Pediküre',
};
