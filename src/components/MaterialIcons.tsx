import { mdiAlert, mdiChevronLeft, mdiChevronRight } from '@mdi/js';
import { iconsOf } from './Icon';

export const MaterialIcons = iconsOf({
  'chevron-left': mdiChevronLeft,
  'chevron-right': mdiChevronRight,
  warning: mdiAlert,
});
