export default {
  addRange: 'Openingstijd toevoegen',
  closedWarning: 'Online boeken gesloten',
  exceptions: {
    fromTo: 'Van ${from} tot ${to}',
    on: 'Op ${day}',
  },
};
