export default {
  addRange: 'Öffnungszeit hinzufügen',
  closedWarning: 'Online-Buchung geschlossen',
  exceptions: {
    fromTo: 'Vom ${from} bis ${to}',
    on: 'Am ${day}',
  },
};
