export default {
  short: {
    hours: 'u',
    minutes: 'min',
  },
};
