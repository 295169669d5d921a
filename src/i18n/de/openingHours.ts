export default {
  exceptions: {
    fromTo: 'Vom ${from} bis ${to}',
    on: 'Am ${day}',
  },
};
