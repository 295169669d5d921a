export default {
  closedWarning: 'Online-Buchung geschlossen',
  exceptions: {
    fromTo: 'Vom ${from} bis ${to}',
    on: 'Am ${day}',
  },
};
