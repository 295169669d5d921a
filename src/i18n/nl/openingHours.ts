export default {
  addRange: 'Openingstijd toevoegen',
  closedWarning: 'Online boeken staat uit',
  exceptions: {
    fromTo: 'Van ${from} tot ${to}',
    on: 'Op ${day}',
  },
};
