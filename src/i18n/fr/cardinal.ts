export default {
  1: '${x}er',
  2: '${x}e',
  3: '${x}e',
  other: '${x}e',
};
