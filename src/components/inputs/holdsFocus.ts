import type { MouseEvent } from 'react';

/** For what is pressed beside a text field while someone types: the field keeps the focus, and the keyboard stays. */
export const holdsFocus = { onMouseDown: (event: MouseEvent) => event.preventDefault() };
