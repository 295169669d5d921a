export default 'Afrekenen';
