export default {
  endDate: 'Ende der Sitzung',
  period: 'Beginn der Sitzung',
};
