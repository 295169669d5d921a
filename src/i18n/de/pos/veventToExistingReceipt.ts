export default 'Beleg ansehen';
