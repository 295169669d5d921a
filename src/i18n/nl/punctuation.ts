export default {
  rightSpaceMiddlePoint: '· ',
  colonNoSpacing: ':',
  euroSign: '€',
  hyphen: '-',
  times: '×',
};
