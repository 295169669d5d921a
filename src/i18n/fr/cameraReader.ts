export default {
  scan: 'Scanner',
  notAllowed:
    'La caméra ne peut pas être utilisée. Autorisez-la dans le navigateur ; elle demande aussi une adresse en https.',
};
