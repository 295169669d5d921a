export default 'Frequentie';
