export default {
  emptyStack: 'Keine geparkten Verkäufe',
  appointmentDate: 'Termin am ${day} um ${time}',
};
