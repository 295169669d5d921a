export default {
  exceptions: {
    fromTo: 'Van ${from} tot ${to}',
    on: 'Op ${day}',
  },
};
