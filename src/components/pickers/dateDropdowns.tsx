import type { DateTime } from 'luxon';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import type { DropdownContentProps } from '../layers/DropdownWrapper';
import { FloatingPanel } from '../layers/FloatingPanel';
import { OpenList } from '../selects/OpenList';
import { UI } from '../theme';
import { ComparisonYearPicker, type ComparisonYearPickerProps } from './ComparisonYearPicker';
import { Minical, type MinicalProps } from './Minical';
import { YearPicker, type YearPickerProps } from './YearPicker';

type CalendarDropdownProps = DropdownContentProps & MinicalProps & { customStyle?: StyleProp<ViewStyle> };

interface CalendarPanelProps extends CalendarDropdownProps {
  closesOnPick: boolean;
}

function CalendarPanel({ closesOnPick, dismiss, onSelect, customStyle, maxHeight, ...calendar }: CalendarPanelProps) {
  return (
    <FloatingPanel maxHeight={maxHeight} style={[styles.calendar, customStyle]}>
      <OpenList>
        <Minical
          date={calendar.date}
          highlightDates={calendar.highlightDates}
          minDate={calendar.minDate}
          maxDate={calendar.maxDate}
          disableHighlightToday={calendar.disableHighlightToday}
          onSelect={(date) => {
            if (closesOnPick) dismiss();
            onSelect?.(date);
          }}
        />
      </OpenList>
    </FloatingPanel>
  );
}

/** Picks one day. */
export const MonthDropdown = (props: CalendarDropdownProps) => <CalendarPanel {...props} closesOnPick />;

/** Picks the two ends of a range, and closes after the second. */
export const CustomDateDropdown = ({ isSecondPick, ...props }: CalendarDropdownProps & { isSecondPick?: boolean }) => (
  <CalendarPanel
    {...props}
    customStyle={undefined}
    closesOnPick={isSecondPick ?? [...(props.highlightDates ?? [])].length === 1}
  />
);

type YearDropdownProps = DropdownContentProps &
  Omit<ComparisonYearPickerProps, 'dismiss' | 'date'> &
  Pick<YearPickerProps, 'userSelectYear'> & {
    isComparison?: boolean;
    date?: DateTime | null;
    minDate?: DateTime | null;
    maxDate?: DateTime | null;
  };

export const YearDropdown = ({ isComparison, minDate, maxDate, maxHeight, ...props }: YearDropdownProps) => (
  <FloatingPanel maxHeight={maxHeight} style={styles.years}>
    {isComparison ? (
      <ComparisonYearPicker {...props} />
    ) : (
      <YearPicker
        date={props.date}
        userSelectYear={props.userSelectYear}
        minDate={minDate?.year}
        maxDate={maxDate?.year}
      />
    )}
  </FloatingPanel>
);

const styles = StyleSheet.create({
  calendar: { width: UI.leftPanelWidth + 2 * UI.borderWidth },
  years: { width: 264 },
});
