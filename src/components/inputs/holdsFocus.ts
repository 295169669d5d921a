import type { MouseEvent } from 'react';
import { isTextField } from '../../platform/focus';

/** For what is pressed beside a text field while someone types: the field keeps the focus, and the keyboard stays. */
export const holdsFocus = {
  onMouseDown: (event: MouseEvent) => {
    if (!isTextField(event.target)) event.preventDefault();
  },
};
