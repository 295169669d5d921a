export default 'Product zoeken: naam of streepjescode';
