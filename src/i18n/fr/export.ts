/**
 * French display names for the export formats, keyed by format code.
 */
export default {
  format: {
    csv: 'CSV',
    datev: 'DATEV',
    taxArchive: 'Archive fiscale',
    xls: 'Excel',
  },
};
