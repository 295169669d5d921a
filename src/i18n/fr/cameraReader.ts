export default {
  scan: 'Scanner',
};
