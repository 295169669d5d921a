import { DateTime } from 'luxon';
import { type ReactNode, useMemo, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { isUpright } from '../../core/globalUI/state';
import { useTranslate } from '../../i18n/translation';
import { Icon } from '../Icon';
import { innerOutline } from '../inputs/fieldStyles';
import { LocalizedText } from '../LocalizedText';
import { Touchable } from '../Touchable';
import { colors, UI } from '../theme';
import { DatePicker } from './DatePicker';

interface Period {
  readonly periodType: 'day';
  readonly date: DateTime;
  readonly navToPast: () => void;
  readonly navToFuture: () => void;
  readonly navToToday: () => void;
  readonly navToDate: (date: DateTime) => void;
}

/** The day that a screen shows, today at first, and the ways to move it. */
export function usePeriodManager(): Period {
  const [date, setDate] = useState<DateTime>(() => DateTime.now());
  return useMemo(
    () => ({
      periodType: 'day',
      date,
      navToPast: () => setDate((shown) => shown.minus({ days: 1 })),
      navToFuture: () => setDate((shown) => shown.plus({ days: 1 })),
      navToToday: () => setDate(DateTime.now()),
      navToDate: setDate,
    }),
    [date],
  );
}

interface PeriodManagerProps extends Pick<Period, 'navToToday' | 'navToDate'> {
  date?: DateTime | null;
  /** Without one, there is nothing more in that direction. */
  navToPast?: () => void;
  navToFuture?: () => void;
  /** Shown in place of the date, and marked in the calendar. */
  displayedValue?: string;
  highlightDates?: Iterable<DateTime>;
  /** What the arrows step by is no day. */
  stepsPeriods?: boolean;
  /** The longest date that is shown needs it: so the bar keeps its rows from one date to the next. */
  leastDateWidth?: number;
  /** Years are chosen, from a list. */
  byYear?: boolean;
  /** The first and the last day that can be chosen. */
  minDate?: DateTime;
  maxDate?: DateTime;
  /** Stands in place of the date and of the arrows that move it. */
  picker?: ReactNode;
  /** Translation key. */
  todayText?: string;
  /** Drawn beside the date. */
  status?: ReactNode;
  /** Drawn at the left. */
  children?: ReactNode;
}

/** The bar from which a screen is moved from day to day. */
export function PeriodManager({ children, status, picker, todayText, leastDateWidth, ...shown }: PeriodManagerProps) {
  const { navToPast, navToFuture, navToToday, navToDate, stepsPeriods, ...date } = shown;
  const translate = useTranslate();
  const wraps = useSelector(isUpright);
  return (
    <ScrollView horizontal style={styles.bar} contentContainerStyle={[styles.content, wraps && styles.rows]}>
      <View style={[styles.side, styles.left, wraps && [WHOLE, styles.first]]}>{children}</View>
      {picker ?? (
        <DatePicker
          {...date}
          onSelect={navToDate}
          userSelectYear={({ periodId }) => navToDate(periodId)}
          style={[styles.date, innerOutline, wraps && { minWidth: leastDateWidth }]}
        />
      )}
      {status}
      <View style={[styles.side, styles.right, wraps && WHOLE]}>
        {!picker && (
          <>
            <Touchable
              aria-label={translate(stepsPeriods ? 'controls/previousPeriod' : 'controls/previousDay')}
              disabled={!navToPast}
              onPress={navToPast}
              style={[styles.button, innerOutline]}
            >
              <Icon name="ios-arrow-back" size={30} color={navToPast ? UI.textGreyColor : colors.grey300} />
            </Touchable>
            <Touchable
              aria-label={translate(stepsPeriods ? 'controls/nextPeriod' : 'controls/nextDay')}
              disabled={!navToFuture}
              onPress={navToFuture}
              style={[styles.button, innerOutline]}
            >
              <Icon name="ios-arrow-forward" size={30} color={navToFuture ? UI.textGreyColor : colors.grey300} />
            </Touchable>
          </>
        )}
        <Touchable onPress={navToToday} style={[styles.button, innerOutline]}>
          <LocalizedText path={todayText ?? 'periodManager/today'} style={styles.today} />
        </Touchable>
      </View>
    </ScrollView>
  );
}

// Known to browsers only, and so not to the types of styles.
const WHOLE: object = { minWidth: 'max-content' };

/** Of a row. */
const HEIGHT = 60 - UI.borderWidth;
const UPPER_ROW_MARGIN = 12;

const styles = StyleSheet.create({
  bar: {
    flexGrow: 0,
    flexShrink: 0,
    backgroundColor: colors.white,
    borderBottomWidth: UI.borderWidth,
    borderBottomColor: UI.borderColor,
  },
  content: { minWidth: '100%', alignItems: 'center' },
  // On an upright tablet, what has no room goes below the arrows: a longer date leaves them under the finger.
  rows: { width: '100%', flexWrap: 'wrap-reverse', paddingLeft: UPPER_ROW_MARGIN },
  // Sides of equal width keep the date in the middle, as long as both have room.
  side: {
    flexGrow: 1,
    flexShrink: 0,
    flexBasis: 0,
    minWidth: 'auto',
    height: HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
  },
  left: { justifyContent: 'flex-start' },
  first: { marginLeft: -UPPER_ROW_MARGIN },
  right: { justifyContent: 'flex-end' },
  date: { minHeight: HEIGHT, backgroundColor: 'transparent', borderWidth: 0 },
  button: {
    height: '100%',
    minWidth: 60,
    paddingHorizontal: 15,
    alignItems: 'center',
    justifyContent: 'center',
    borderLeftWidth: UI.borderWidth,
    borderLeftColor: UI.borderColor,
  },
  today: { fontSize: 14, fontWeight: UI.fontWeights.bold, color: UI.textGreyColor },
});
