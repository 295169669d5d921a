import { memo } from 'react';
import type { StyleProp, TextStyle } from 'react-native';
import { useTranslate } from '../../i18n/translation';
import { Text } from '../Text';
import { UI } from '../theme';
import { type ItemTexts, type SelectItem, textOf } from './items';

interface ItemTextProps extends ItemTexts {
  item: SelectItem;
  suffix?: string;
  style?: StyleProp<TextStyle>;
}

/** The text of an entry, on two lines at most. */
export const ItemText = memo(function ItemText({ item, suffix = '', style, ...texts }: ItemTextProps) {
  const translate = useTranslate();
  return (
    <Text numberOfLines={2} style={[{ maxWidth: UI.isLargeScreen ? 650 : 450 }, style]}>
      {textOf(item, texts, translate) + suffix}
    </Text>
  );
});
