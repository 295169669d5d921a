export default {
  prepaid: {
    popup: {
      title: 'Dieser Termin wurde online bezahlt',
      text: {
        one: 'Die Onlinezahlung wird erstattet.',
        two: 'Der neue Verkauf muss im Salon kassiert werden.',
      },
    },
  },
};
