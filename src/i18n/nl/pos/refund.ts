export default {
  prepaid: {
    popup: {
      title: 'Deze afspraak werd online betaald',
      text: {
        one: 'De online betaling wordt terugbetaald.',
        two: 'De nieuwe verkoop moet in het salon worden afgerekend.',
      },
    },
  },
};
