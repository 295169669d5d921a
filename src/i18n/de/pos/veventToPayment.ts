export default 'Kassieren';
