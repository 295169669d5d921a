export default 'Bon ansehen';
