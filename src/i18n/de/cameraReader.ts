export default {
  scan: 'Scannen',
};
