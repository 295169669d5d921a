export default 'Ticket bekijken';
