export default {
  placeholder: { pause: 'Pause', pauseShort: 'Pause' },
  addService: 'Dienstleistung erstellen',
  pause: 'Pause',
  calendar: {
    error: 'Für diesen Kalender gibt es keine Dienstleistung.',
  },
};
