import { memo } from 'react';
import { useTranslate } from '../i18n/translation';
import { Text, type TextProps } from './Text';

export interface LocalizedTextProps extends Omit<TextProps, 'children'> {
  path?: string;
  args?: Record<string, unknown>;
  /** Shown unchanged in place of the translation when it is not empty. */
  rawText?: string | null;
  transform?: (text: string) => string;
}

export const LocalizedText = memo(function LocalizedText({
  path = '',
  args,
  rawText,
  transform = (text) => text,
  ...props
}: LocalizedTextProps) {
  const translate = useTranslate();
  return <Text {...props}>{transform(rawText || translate(path, args))}</Text>;
});
