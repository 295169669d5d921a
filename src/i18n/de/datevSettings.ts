/**
 * Title for the settings of the accounting export.
 */
export default {
  title: 'DATEV-Export',
};
