/**
 * Dutch names for the export formats, including a tax archive.
 */
export default {
  format: {
    csv: 'CSV',
    datev: 'DATEV',
    taxArchive: 'Fiscaal archief',
    xls: 'Excel',
  },
};
