/**
 * German ordinals end in a full stop: x = 4 gives "4.", while 1 is written out.
 */
export default {
  1: '1.',
  2: '${x}.',
  3: '${x}.',
  other: '${x}.',
};
