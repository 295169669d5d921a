export default {
  closedWarning: 'Réservation en ligne fermée',
  exceptions: {
    fromTo: 'Du ${from} au ${to}',
    on: 'Le ${day}',
  },
};
