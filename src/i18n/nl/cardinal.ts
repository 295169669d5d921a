export default {
  1: '${x} st',
  2: '${x} de',
  3: '${x} de',
  other: '${x} e',
};
