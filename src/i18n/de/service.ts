export default {
  addService: 'Dienstleistung erstellen',
  calendar: {
    error: 'Für diesen Kalender gibt es keine Dienstleistung.',
  },
};
