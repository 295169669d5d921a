export default 'Open uw kassa voor het eerst: tel het contante geld en vul het bedrag in.';
