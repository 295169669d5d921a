export default {
  minDot: 'Min.',
  rightSpaceMiddlePoint: '· ',
  colonNoSpacing: ':',
  euroSign: '€',
  hyphen: '-',
  times: '×',
  rightSpacedHyphen: '- ',
  colon: ': ',
};
