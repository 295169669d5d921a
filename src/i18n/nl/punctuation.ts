export default {
  percentSign: '%',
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
