export default 'Min.';
