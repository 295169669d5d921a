/**
 * Writes day numbers the French way: 1 becomes "1er", while 2, 3 and the rest stay plain numbers.
 */
export default {
  1: '1er',
  2: '${x}',
  3: '${x}',
  other: '${x}',
};
