export default {
  prepaid: {
    popup: {
      title: 'Dieser Termin wurde online bezahlt',
      text: {
        one: 'Die Online-Zahlung wird erstattet.',
        two: 'Der neue Verkauf muss im Salon kassiert werden.',
      },
    },
  },
};
