import type { DateTime } from 'luxon';
import { type KeyboardEvent, useDeferredValue, useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import type { State } from '../../core/store/state';
import { formatDate, parseDate } from '../../helpers/dates';
import { useTranslate } from '../../i18n/translation';
import { Icon } from '../Icon';
import { Touchable } from '../Touchable';
import { colors, UI } from '../theme';
import { useIsDrawn } from '../useIsDrawn';
import { dayMarks } from './dayMarks';
import { MonthPage } from './MonthPage';
import { MONTHS, monthOf, startOfMonth } from './months';

export interface MinicalProps {
  date?: DateTime | null;
  /** The days to mark, in their order. */
  highlightDates?: Iterable<DateTime>;
  /** Receives the start of the picked day in the time zone of the salon. */
  onSelect: (date: DateTime) => void;
  width?: number;
  minDate?: DateTime | null;
  maxDate?: DateTime | null;
  disableHighlightToday?: boolean;
}

/** Whoever swipes twice in a row is at the second month before the first one has counted. */
const PAGES = [-2, -1, 0, 1, 2];

const isoDayOf = (date?: DateTime | null): string | undefined => (date ? formatDate(date, 'isoDay') : undefined);

/** A calendar of one month, paged by swiping, by its arrows and by the keyboard. */
export function Minical({
  date,
  highlightDates = [],
  onSelect,
  width = UI.leftPanelWidth,
  minDate,
  maxDate,
  disableHighlightToday = false,
}: MinicalProps) {
  const translate = useTranslate();
  const now = useSelector(({ globalUI }: State) => globalUI.today).setZone('default');
  const today = disableHighlightToday ? undefined : isoDayOf(now);

  const [month, setMonth] = useState(() => monthOf(date ?? now));
  const dateMonth = date && monthOf(date);
  // Set while drawing, it would give way to the month that the last scroll has reported.
  // biome-ignore lint/correctness/useExhaustiveDependencies: another date of the same month shows that month again, too
  useLayoutEffect(() => {
    if (dateMonth) setMonth(dateMonth);
  }, [date?.toMillis()]);

  const isDrawn = useIsDrawn();
  const scroller = useRef<ScrollView>(null);
  // After a layout, Safari returns to the page that has the same place among them: it must be the middle one again.
  useLayoutEffect(() => scroller.current?.scrollTo({ x: month * width, animated: false }), [month, width]);

  const highlighted = [...highlightDates].map((day) => formatDate(day, 'isoDay')).join();
  const marks = useMemo(() => dayMarks(highlighted ? highlighted.split(',') : [], today), [highlighted, today]);

  // The months at the sides follow when this one is drawn.
  const marksAtSides = useDeferredValue(marks);

  const [minDay, maxDay] = [isoDayOf(minDate), isoDayOf(maxDate)];
  const keyboard = useDayCursor({ month, setMonth, preferred: [isoDayOf(date), isoDayOf(now)], minDay, maxDay });

  const pick = useRef(onSelect);
  useLayoutEffect(() => {
    pick.current = onSelect;
  });
  const [onPick] = useState(() => (day: string) => pick.current(parseDate(day, 'isoDay')));

  return (
    <View style={[styles.calendar, { width }]}>
      <View {...keyboard.handlers} style={styles.pages}>
        <ScrollView
          ref={scroller}
          horizontal
          tabIndex={-1}
          showsHorizontalScrollIndicator={false}
          scrollEventThrottle={16}
          onScroll={({ nativeEvent }) => {
            const { x } = nativeEvent.contentOffset;
            const nearest = Math.round(x / width);
            if (Math.abs(x - nearest * width) < 1) setMonth(nearest);
          }}
          style={styles.scroller}
          contentContainerStyle={{ width: MONTHS * width }}
        >
          {PAGES.map((step) => month + step).map((index) => (
            <View key={index} style={[styles.page, { left: index * width, width }]}>
              {(isDrawn || index === month) && (
                <MonthPage
                  month={index}
                  {...{ width, today, minDay, maxDay, onPick }}
                  marks={index === month ? marks : marksAtSides}
                  cursor={index === month ? keyboard.cursor : undefined}
                  cursorRef={index === month ? keyboard.cursorRef : undefined}
                />
              )}
            </View>
          ))}
        </ScrollView>
      </View>
      {[
        { step: -1, name: 'controls/previousMonth', icon: 'ios-arrow-back' as const, style: styles.previous },
        { step: 1, name: 'controls/nextMonth', icon: 'ios-arrow-forward' as const, style: styles.next },
      ].map(({ step, name, icon, style }) => (
        <Touchable
          key={step}
          aria-label={translate(name)}
          onPress={() => setMonth(month + step)}
          style={[styles.arrow, style]}
        >
          <Icon name={icon} size={22} color={colors.grey700} />
        </Touchable>
      ))}
    </View>
  );
}

interface DayCursor {
  readonly month: number;
  readonly setMonth: (month: number) => void;
  /** The days on which the keyboard starts when they are in view. */
  readonly preferred: readonly (string | undefined)[];
  readonly minDay?: string;
  readonly maxDay?: string;
}

/** One day at a time can be reached by the Tab key; from there the arrow keys lead to the others. */
function useDayCursor({ month, setMonth, preferred, minDay = '', maxDay = '9999' }: DayCursor) {
  const [chosen, setChosen] = useState<string>();
  const cursorRef = useRef<View>(null);
  const isMoving = useRef(false);
  const firstDay = formatDate(startOfMonth(month), 'isoDay');
  const isReachable = (day = '') =>
    day !== '' && day >= minDay && day <= maxDay && monthOf(parseDate(day, 'isoDay')) === month;
  const cursor = [chosen, ...preferred, firstDay, minDay].find(isReachable) ?? firstDay;

  useEffect(() => {
    if (isMoving.current && cursor) cursorRef.current?.focus();
    isMoving.current = false;
  }, [cursor]);

  const onKeyDown = (event: KeyboardEvent) => {
    const day = parseDate(cursor, 'isoDay');
    const moves: Readonly<Record<string, () => DateTime>> = {
      ArrowLeft: () => day.minus({ days: 1 }),
      ArrowRight: () => day.plus({ days: 1 }),
      ArrowUp: () => day.minus({ weeks: 1 }),
      ArrowDown: () => day.plus({ weeks: 1 }),
      PageUp: () => day.minus({ months: 1 }),
      PageDown: () => day.plus({ months: 1 }),
      Home: () => day.startOf('week'),
      End: () => day.endOf('week'),
    };
    const next = moves[event.key]?.();
    if (!next) return;
    event.preventDefault();
    const nextDay = formatDate(next, 'isoDay');
    if (nextDay < minDay || nextDay > maxDay) return;
    isMoving.current = true;
    setChosen(nextDay);
    setMonth(monthOf(next));
  };
  return { cursor, cursorRef, handlers: { onKeyDown } };
}

// Known to browsers only, and so not to the types of styles.
const SNAPPING: object = { scrollSnapType: 'x mandatory' };
const SNAPPED: object = { scrollSnapAlign: 'start', scrollSnapStop: 'always' };

const styles = StyleSheet.create({
  calendar: { height: 330, backgroundColor: colors.white },
  pages: { flex: 1 },
  scroller: { ...SNAPPING },
  page: { position: 'absolute', top: 0, ...SNAPPED },
  arrow: { position: 'absolute', top: 0, width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  previous: { left: 0 },
  next: { right: 0 },
});
