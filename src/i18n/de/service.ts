export default {
  placeholder: { pauseShort: 'Pause' },
  addService: 'Dienstleistung erstellen',
  pause: 'Pause',
  calendar: {
    error: 'Für diesen Kalender gibt es keine Dienstleistung.',
  },
};
