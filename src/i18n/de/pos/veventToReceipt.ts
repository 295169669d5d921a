export default 'Produkte oder einen Rabatt hinzufügen';
