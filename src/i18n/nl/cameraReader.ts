export default {
  scan: 'Scannen',
  notAllowed: 'De camera kan niet worden gebruikt. Sta ze toe in de browser; ze vraagt ook een adres met https.',
};
