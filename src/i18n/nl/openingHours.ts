export default {
  addRange: 'Openingsuren toevoegen',
  closedWarning: 'Online boeken staat uit',
  exceptions: {
    fromTo: 'Van ${from} tot ${to}',
    on: 'Op ${day}',
  },
};
