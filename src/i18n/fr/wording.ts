export default {
  pedicure: 'pédicure',
};
