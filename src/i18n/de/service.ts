export default {
  placeholder: { pause: 'Pause', pauseShort: 'Pause' },
  addService: 'Leistung erstellen',
  pause: 'Pause',
  calendar: {
    error: 'Für diesen Kalender gibt es keine Leistung.',
  },
};
