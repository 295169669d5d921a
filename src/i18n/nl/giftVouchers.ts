export default {
  labels: {
    online: {
      label: 'Online te koop',
      not: {
        purchasable: 'Niet online te koop',
      },
    },
  },
};
