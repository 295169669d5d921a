export default {
  emptyStack: 'Geen tickets in wacht',
  appointmentDate: 'Afspraak op ${day} om ${time}',
};
