export default {
  placeholder: { pause: 'Pauze', pauseShort: 'Pauze' },
  addService: 'Dienst aanmaken',
  pause: 'Pauze',
  calendar: {
    error: 'Geen dienst beschikbaar voor deze agenda.',
  },
};
