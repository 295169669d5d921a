export default {
  colonNoSpacing: ':',
  euroSign: '€',
  hyphen: '-',
  times: '×',
};
