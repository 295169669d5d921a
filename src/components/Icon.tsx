import {
  mdiAccount,
  mdiArrowLeft,
  mdiCheckBold,
  mdiChevronLeft,
  mdiChevronRight,
  mdiClose,
  mdiDotsHorizontal,
  mdiInformation,
  mdiOpenInNew,
  mdiPencil,
  mdiStar,
  mdiStarHalfFull,
  mdiStarOutline,
  mdiSwapHorizontal,
  mdiTrashCanOutline,
} from '@mdi/js';
import type { PressableProps, StyleProp, ViewStyle } from 'react-native';
import { Glyph } from './Glyph';
import { Touchable } from './Touchable';
import { UI } from './theme/ui';

/** The drawings by the names under which screens and form actions ask for them. */
const GLYPHS = {
  'caret-down-outline': 'M4 8h16l-8 9Z',
  'caret-up-outline': 'M4 16h16l-8-9Z',
  'caret-forward-outline': 'M8 4v16l9-8Z',
  'caret-up': 'M4 16h16l-8-9Z',
  'ellipsis-horizontal': mdiDotsHorizontal,
  'ios-arrow-back': mdiChevronLeft,
  'ios-arrow-forward': mdiChevronRight,
  'ios-star': mdiStar,
  'ios-star-half': mdiStarHalfFull,
  'ios-star-outline': mdiStarOutline,
  'md-arrow-back': mdiArrowLeft,
  'md-checkmark': mdiCheckBold,
  'md-close': mdiClose,
  'md-information-circle': mdiInformation,
  'md-trash': mdiTrashCanOutline,
  'open-outline': mdiOpenInNew,
  pencil: mdiPencil,
  'swap-horizontal-outline': mdiSwapHorizontal,
  user: mdiAccount,
};

export type IconName = keyof typeof GLYPHS;

interface IconLook {
  size?: number;
  color?: string;
  style?: StyleProp<ViewStyle>;
  onPress?: PressableProps['onPress'];
  /** What a press does, for a screen reader. */
  'aria-label'?: string;
  testID?: string;
}

/** Gives a set of drawings, which are asked for by name. */
export const iconsOf =
  <Name extends string>(glyphs: Readonly<Record<Name, string>>) =>
  ({ name, ...look }: IconLook & { name: Name }) => <Drawing path={glyphs[name]} {...look} />;

export const Icon = iconsOf(GLYPHS);

function Drawing({ path, size = 24, color = UI.textColor, style, onPress, ...names }: IconLook & { path: string }) {
  if (!onPress) return <Glyph path={path} size={size} color={color} style={style} />;
  return (
    <Touchable {...names} onPress={onPress} style={style} isSmall>
      <Glyph path={path} size={size} color={color} />
    </Touchable>
  );
}
