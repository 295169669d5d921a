export default {
  addRange: 'Öffnungszeit hinzufügen',
  closedWarning: 'Online-Buchung ausgeschaltet',
  exceptions: {
    fromTo: 'Vom ${from} bis zum ${to}',
    on: 'Am ${day}',
  },
};
