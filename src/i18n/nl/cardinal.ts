/**
 * Dutch ordinal patterns: 1 is fixed as "1e", while 3 fills `${x}` to give "3e".
 */
export default {
  1: '1e',
  2: '${x}e',
  3: '${x}e',
  other: '${x}e',
};
