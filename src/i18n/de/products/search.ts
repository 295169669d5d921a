export default 'Produkt suchen: Name oder Barcode';
