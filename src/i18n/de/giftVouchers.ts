export default {
  labels: {
    online: {
      label: 'Online kaufbar',
      not: {
        purchasable: 'Nicht online kaufbar',
      },
    },
  },
};
