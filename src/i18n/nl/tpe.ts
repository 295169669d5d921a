export default {
  menu: {
    cgs: 'Voorwaarden',
    connect: 'Betaalterminal verbinden',
    main: 'Betaalterminal',
    promote: 'Ontdek de betaalterminal',
    settings: 'Instellingen',
  },
};
