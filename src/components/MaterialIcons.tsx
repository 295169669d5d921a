import { mdiAlert } from '@mdi/js';
import { Glyph } from './Glyph';
import type { IconProps } from './Icon';
import { UI } from './theme/ui';

const GLYPHS: Readonly<Record<string, string>> = { warning: mdiAlert };

export function MaterialIcons({ name, size = 24, color = UI.textColor, style }: Omit<IconProps, 'onPress'>) {
  const path = GLYPHS[name];
  if (path) return <Glyph path={path} size={size} color={color} style={style} />;
  if (__DEV__) console.warn(`There is no icon named "${name}".`);
  return null;
}
