/** Of slices that have none of their own, in their order. */
export const COLORS = [
  '#ada7fc',
  '#d187ef',
  '#fda6f8',
  '#ec6f86',
  '#fe816d',
  '#ffba6d',
  '#ffdd75',
  '#daff75',
  '#b2f068',
  '#9ff3c3',
  '#6aecf4',
  '#45b4e7',
  '#4573e7',
  '#7e69ff',
  '#ad61ed',
  '#fddeee',
  '#ddd4e9',
  '#c0d5e8',
  '#cdecef',
  '#b4e3dd',
  '#cfecce',
  '#e0f3b1',
  '#feffb3',
  '#feebca',
  '#efe8cc',
] as const;

/** After the last one they begin again. */
export const colorAt = (index: number): string => COLORS[index % COLORS.length] ?? COLORS[0];
