export default 'Vandaag';
