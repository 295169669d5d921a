export default {
  labels: {
    online: {
      label: 'Achetable en ligne',
      not: {
        purchasable: 'Non achetable en ligne',
      },
    },
  },
};
