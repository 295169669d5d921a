export default 'Producten of een korting toevoegen';
