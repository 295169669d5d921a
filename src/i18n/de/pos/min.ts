export default 'min';
