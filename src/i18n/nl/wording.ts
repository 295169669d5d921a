export default {
  pedicure: 'pedicure',
};
