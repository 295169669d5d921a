export default {
  scan: 'Scannen',
  notAllowed:
    'Die Kamera kann nicht benutzt werden. Erlauben Sie sie im Browser; sie braucht auch eine Adresse mit https.',
};
