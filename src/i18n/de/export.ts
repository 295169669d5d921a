/**
 * Display names of the export formats; taxArchive stands for cash register data for the tax
 * office.
 */
export default {
  format: {
    csv: 'CSV',
    datev: 'DATEV',
    taxArchive: 'Kassendaten für das Finanzamt',
    xls: 'Excel',
  },
};
