export default {
  1: '${x}.',
  2: '${x}.',
  3: '${x}.',
  other: '${x}.',
};
