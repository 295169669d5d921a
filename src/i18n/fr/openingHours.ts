export default {
  exceptions: {
    fromTo: 'Du ${from} au ${to}',
    on: 'Le ${day}',
  },
};
