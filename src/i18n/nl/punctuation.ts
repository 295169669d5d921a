export default {
  threeDots: '...',
  minDot: 'Min.',
  rightSpaceMiddlePoint: '· ',
  colonNoSpacing: ':',
  euroSign: '€',
  hyphen: '-',
  times: '×',
  rightSpacedHyphen: '- ',
  colon: ': ',
};
