import { mdiAlert } from '@mdi/js';
import { Icon, type IconProps } from './Icon';

const GLYPHS = { warning: mdiAlert };

export const MaterialIcons = (props: IconProps) => <Icon {...props} glyphs={GLYPHS} />;
