export default {
  shortHour: '${duration} h',
  shortMinute: '${duration} min',
};
