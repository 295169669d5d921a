export default {
  emptyStack: 'Geen bonnen in wacht',
  appointmentDate: 'Afspraak op ${day} om ${time}',
};
