import type { DateTime } from 'luxon';
import { memo } from 'react';
import { type DateFormat, formatDate } from '../helpers/dates';
import { useTranslate } from '../i18n/translation';
import { Text, type TextProps } from './Text';

interface LocalizedMomentProps extends Omit<TextProps, 'children'> {
  moment: DateTime;
  /** A name of the table of formats. */
  format: DateFormat;
  transform?: (text: string) => string;
}

export const LocalizedMoment = memo(function LocalizedMoment({
  moment,
  format,
  transform = (text) => text,
  ...props
}: LocalizedMomentProps) {
  // Dates follow the language of the interface: reading the translator draws them again when it changes.
  useTranslate();
  return <Text {...props}>{transform(formatDate(moment, format))}</Text>;
});
