export default {
  closedWarning: 'Online boeken gesloten',
  exceptions: {
    fromTo: 'Van ${from} tot ${to}',
    on: 'Op ${day}',
  },
};
