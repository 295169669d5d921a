export default {
  emptyStack: 'Keine offenen Bons',
  appointmentDate: 'Termin am ${day} um ${time}',
};
