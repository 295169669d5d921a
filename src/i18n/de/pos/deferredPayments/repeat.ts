export default 'Häufigkeit';
