import { mdiAlert, mdiChevronLeft, mdiChevronRight } from '@mdi/js';
import { Icon, type IconProps } from './Icon';

const GLYPHS = { 'chevron-left': mdiChevronLeft, 'chevron-right': mdiChevronRight, warning: mdiAlert };

export const MaterialIcons = (props: IconProps) => <Icon {...props} glyphs={GLYPHS} />;
