export default {
  addService: 'Dienst aanmaken',
  calendar: {
    error: 'Geen dienst beschikbaar voor deze agenda.',
  },
};
