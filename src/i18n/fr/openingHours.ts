export default {
  addRange: "Ajouter une plage d'ouverture",
  closedWarning: 'Réservation en ligne fermée',
  exceptions: {
    fromTo: 'Du ${from} au ${to}',
    on: 'Le ${day}',
  },
};
