export default {
  helpCenter: '',
};
