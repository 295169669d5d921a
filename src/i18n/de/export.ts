export default {
  format: {
    csv: 'CSV',
    datev: 'DATEV',
    taxArchive: 'Steuerarchiv',
    xls: 'Excel',
  },
};
