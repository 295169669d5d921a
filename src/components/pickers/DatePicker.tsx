import type { DateTime } from 'luxon';
import { useMemo } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { type DateFormat, formatDate } from '../../helpers/dates';
import type { CustomPeriod, PeriodType } from '../../helpers/periods';
import { fieldStyles, useFieldFrame } from '../inputs/fieldStyles';
import { LocalizedMoment } from '../LocalizedMoment';
import { LocalizedText } from '../LocalizedText';
import { Dropdown } from '../layers/Dropdown';
import { Text } from '../Text';
import { UI } from '../theme';
import type { ComparedYear } from './ComparisonYearPicker';
import { CustomDateDropdown, MonthDropdown, YearDropdown } from './dateDropdowns';
import type { ChosenYear } from './YearPicker';

export interface DatePickerProps {
  date?: DateTime | null;
  onSelect?: (date: DateTime) => void;
  /** The calendar opens on its month when there is no date. */
  initialDate?: DateTime | null;
  /** Shown in place of the date. */
  displayedValue?: string | null;
  displayedValueStyle?: StyleProp<TextStyle>;
  format?: DateFormat;
  transform?: (text: string) => string;
  localizedPlaceholder?: string;
  placeholderStyle?: StyleProp<TextStyle>;
  style?: StyleProp<ViewStyle>;
  wrapperPlaceHolder?: StyleProp<ViewStyle>;
  disabled?: boolean;
  minDate?: DateTime | null;
  maxDate?: DateTime | null;
  /** The days to mark, in their order; the date alone when missing. */
  highlightDates?: Iterable<DateTime>;
  disableHighlightToday?: boolean;
  /** Of the box in which the calendar opens. */
  customStyle?: StyleProp<ViewStyle>;
  forceDisplayTop?: boolean;
  /** For the two ends of a range: the calendar stays open until the second is picked. */
  byCustomDate?: boolean;
  /** With `byCustomDate`: the next pick is the second. When missing, it is with one day marked. */
  isSecondPick?: boolean;
  /** Offers a list of years in place of the calendar. */
  byYear?: boolean;
  userSelectYear?: (choice: ChosenYear) => void;
  /** With `byYear`: the years with which the period can be compared. */
  isComparison?: boolean;
  userChoseYearToCompare?: (choice: ComparedYear) => void;
  periodTypeForStats?: PeriodType;
  period?: CustomPeriod | null;
  currentYearComparison?: number | null;
  /** The calendar was closed without a pick. */
  onBlur?: () => void;
  testID?: string;
  /** Said before what the field shows. */
  'aria-label'?: string;
}

/** With their borders: above the field, they stand right next to it. */
const HEIGHTS = { calendar: 334, years: 251 };

/** A field that shows a date and opens a calendar, or a list of years, to choose another. */
export function DatePicker(props: DatePickerProps) {
  const { date, initialDate, highlightDates, disabled, byCustomDate, byYear, displayedValue, format = 'L' } = props;
  const name = props['aria-label'];
  const frame = useFieldFrame();
  const highlighted = useMemo(() => [...(highlightDates ?? (date ? [date] : []))], [highlightDates, date]);
  const dropdown = byYear ? YearDropdown : MonthDropdown;
  return (
    <Dropdown
      component={byCustomDate ? CustomDateDropdown : dropdown}
      knownHeight={byYear ? HEIGHTS.years : HEIGHTS.calendar}
      disabled={disabled}
      onBlur={props.onBlur}
      testID={props.testID}
      aria-label={name && [name, displayedValue || (date && formatDate(date, format))].filter(Boolean).join(', ')}
      props={{
        minDate: props.minDate,
        maxDate: props.maxDate,
        date: date ?? initialDate,
        forceDisplayTop: props.forceDisplayTop,
        highlightDates: highlighted,
        onSelect: props.onSelect,
        disableHighlightToday: props.disableHighlightToday,
        isComparison: props.isComparison,
        userSelectYear: props.userSelectYear,
        userChoseYearToCompare: props.userChoseYearToCompare,
        periodTypeForStats: props.periodTypeForStats,
        period: props.period,
        currentYearComparison: props.currentYearComparison,
        customStyle: props.customStyle,
        isSecondPick: props.isSecondPick,
      }}
      style={[frame, disabled && fieldStyles.disabled, props.wrapperPlaceHolder, props.style]}
    >
      {displayedValue ? (
        <Text style={[styles.text, props.displayedValueStyle]}>{displayedValue}</Text>
      ) : date ? (
        <LocalizedMoment
          moment={date}
          format={format}
          transform={props.transform}
          style={[styles.text, props.placeholderStyle]}
        />
      ) : (
        <LocalizedText path={props.localizedPlaceholder} style={[styles.text, props.placeholderStyle]} />
      )}
    </Dropdown>
  );
}

const styles = StyleSheet.create({
  text: { fontSize: 14, lineHeight: 19, color: UI.textColor },
});
