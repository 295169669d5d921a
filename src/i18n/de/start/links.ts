export default {
  cookiePolicy: '',
  gts: '',
  gtsBE: '',
  privacyPolicy: '',
  tcu: '',
  tcuBE: '',
};
