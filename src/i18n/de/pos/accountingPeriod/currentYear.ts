export default 'Dieses Jahr';
