import type { DateTime } from 'luxon';
import { StyleSheet, View } from 'react-native';
import type { CustomPeriod } from '../../helpers/periods';
import { Checkbox } from '../Checkbox';
import { DatePicker, type DatePickerProps } from './DatePicker';
import { RangeDatePicker } from './RangeDatePicker';

interface DatePickerComparisonProps
  extends Pick<
    DatePickerProps,
    | 'displayedValue'
    | 'displayedValueStyle'
    | 'placeholderStyle'
    | 'style'
    | 'date'
    | 'period'
    | 'periodTypeForStats'
    | 'currentYearComparison'
    | 'userChoseYearToCompare'
  > {
  text: string;
  comparingYearIsChecked?: boolean;
  onCheckboxPress?: () => void;
  /** The period shown is a range of its own, and so is the one it is compared with. */
  isByCustomDate?: boolean;
  periodId?: CustomPeriod | null;
  onCustomNavToDate?: (start: DateTime, end: DateTime) => void;
}

/** Switches the comparison with another period on, and then picks that period. */
export function DatePickerComparison({
  text,
  comparingYearIsChecked = false,
  onCheckboxPress,
  isByCustomDate = false,
  periodId,
  onCustomNavToDate,
  ...yearPicker
}: DatePickerComparisonProps) {
  const { comparingStartDate, comparingEndDate } = periodId ?? {};
  return (
    <View style={styles.row}>
      <Checkbox checked={comparingYearIsChecked} label={text} onPress={onCheckboxPress} />
      {comparingYearIsChecked && !isByCustomDate && (
        <DatePicker {...yearPicker} byYear isComparison disableHighlightToday />
      )}
      {comparingYearIsChecked && isByCustomDate && comparingStartDate && comparingEndDate && (
        <RangeDatePicker
          key={`${comparingStartDate} ${comparingEndDate}`}
          startDate={comparingStartDate}
          endDate={comparingEndDate}
          onSelect={(start, end) => onCustomNavToDate?.(start, end)}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
});
