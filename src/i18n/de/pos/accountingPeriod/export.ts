export default 'Exportieren';
