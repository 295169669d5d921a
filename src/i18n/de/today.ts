export default 'Heute';
