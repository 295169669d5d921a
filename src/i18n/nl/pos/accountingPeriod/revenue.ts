export default {
  endDate: 'Einde van sessie',
  period: 'Begin van sessie',
};
