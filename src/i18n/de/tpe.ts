export default {
  menu: {
    cgs: 'Nutzungsbedingungen',
    connect: 'Kartenterminal verbinden',
    main: 'Kartenterminal',
    promote: 'Kartenterminal entdecken',
    settings: 'Einstellungen',
  },
};
