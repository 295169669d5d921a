/*
 * Shows which period, calendars and time interval the agenda displays, and lets the user change
 * them. Each control reads its value from the store with selectors and dispatches an action on a
 * press, so none of them keeps a copy that could differ from the grid. AgendaToolbar puts three
 * controls in a row, while TodayButton is exported on its own for its caller to place.
 */
import { OrderedMap } from 'immutable';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { Icon } from '../components/Icon';
import { innerOutline } from '../components/inputs/fieldStyles';
import { LocalizedText } from '../components/LocalizedText';
import { DatePicker } from '../components/pickers/DatePicker';
import { Select } from '../components/selects/Select';
import { Text } from '../components/Text';
import { Touchable } from '../components/Touchable';
import { globalStyles, UI } from '../components/theme';
import { businessAllCalendars } from '../core/business/calendars';
import { currentTimeSelector } from '../core/globalUI/state';
import { formatDate } from '../helpers/dates';
import { capitalizeWords } from '../helpers/texts';
import { useTranslate } from '../i18n/translation';
import {
  calendarNavToDate,
  calendarNavToToday,
  calendarPeriodTypeChanged,
  calendarTimeIntervalChanged,
} from './actions';
import { PERIOD_TYPE_DAY, PERIOD_TYPE_WEEK } from './period';
import {
  getHasWeekCalendarMode,
  getIsMultiWeekMode,
  getOrderedVisibleCalendars,
  getPeriodDescription,
  getTimeInterval,
  nextCalendarId,
  nextCalendarIds,
  periodTypeIsDay,
} from './selectors';

/**
 * In minutes. Their order here is the order of the list.
 */
const INTERVALS = [5, 10, 15, 20, 30, 60, 120];

/** The shown date, and how the agenda shows it. */
export function AgendaToolbar() {
  return (
    <>
      <ShownPeriod />
      <PeriodTypeSwitch />
      <IntervalSelect />
    </>
  );
}

function ShownPeriod() {
  const dispatch = useDispatch();
  const { days } = useSelector(getPeriodDescription);
  const isDay = useSelector(periodTypeIsDay);
  const isMultiWeek = useSelector(getIsMultiWeekMode);
  // The first visible calendar is the one whose name stands for the week of a single calendar. The
  // fallback keeps the id a string when none is visible.
  const [calendarId = ''] = useSelector(getOrderedVisibleCalendars);
  const calendars = useSelector(businessAllCalendars);
  // The days may be empty, so both can be undefined, and the text of the range is made only when
  // both exist.
  const [first, last] = [days[0], days.at(-1)];
  // A week of one calendar shows whose week it is in place of the date, and this field cannot be
  // pressed. A day and a week of several calendars get the date picker below.
  if (!isDay && !isMultiWeek) {
    return (
      <View style={styles.button}>
        <Text numberOfLines={1} style={globalStyles.toolbarRightButtonText}>
          {calendars.get(calendarId)?.name}
        </Text>
      </View>
    );
  }
  // Over several calendars the picker shows the first and last day as a range. For a day,
  // displayedValue stays undefined and the given format applies to the date.
  return (
    <DatePicker
      date={first}
      highlightDates={days}
      format="shortWeekdayLongMonth"
      transform={capitalizeWords}
      displayedValue={
        isMultiWeek && first && last ? `${formatDate(first, 'dayMonth')} - ${formatDate(last, 'dayMonth')}` : undefined
      }
      onSelect={(date) => dispatch(calendarNavToDate(date))}
      style={[styles.button, styles.field]}
      testID="agenda-date"
    />
  );
}

function PeriodTypeSwitch() {
  const dispatch = useDispatch();
  const isDay = useSelector(periodTypeIsDay);
  const isMulti = useSelector(getHasWeekCalendarMode);
  const calendarId = useSelector(nextCalendarId);
  const calendarIds = useSelector(nextCalendarIds);
  const change = () => {
    // Only the step from a day to the week of a single calendar sends one id. A week of several
    // calendars and the way back to a day both take the list.
    const shown = isDay && !isMulti ? { calendarId } : { calendarIds };
    dispatch(calendarPeriodTypeChanged({ periodType: isDay ? PERIOD_TYPE_WEEK : PERIOD_TYPE_DAY, ...shown }));
  };
  // The label names the period type now in force, not the one that a press leads to.
  return (
    <Touchable onPress={change} testID="agenda-period-type" style={[styles.button, innerOutline]}>
      <Icon name="swap-horizontal-outline" size={18} />
      <LocalizedText
        path={isDay ? 'calendar/toolbar/periodTypeDay' : 'calendar/toolbar/periodTypeWeek'}
        style={globalStyles.toolbarRightButtonText}
      />
    </Touchable>
  );
}

function IntervalSelect() {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const interval = useSelector(getTimeInterval);
  // Whole hours are written as hours: 30 stays 30 minutes, while 60 becomes 1 hour and 120 becomes
  // 2.
  const nameOf = (minutes: number) =>
    minutes < 60
      ? translate('duration/shortMinute', { duration: minutes })
      : translate('duration/shortHour', { duration: minutes / 60 });
  // An OrderedMap keeps the order of the intervals and leaves its keys numbers, so onSelect hands
  // back minutes that can go into the action as they are. The keys of a plain object would be
  // strings.
  return (
    <Select<number>
      items={OrderedMap(INTERVALS.map((minutes) => [minutes, { name: nameOf(minutes) }]))}
      selectedItem={interval}
      onSelect={(minutes) => dispatch(calendarTimeIntervalChanged({ interval: minutes }))}
      noBorder
      customStyle={[styles.button, styles.field]}
    />
  );
}

/**
 * Leads back to today and shows the current time on the button.
 */
export function TodayButton() {
  const dispatch = useDispatch();
  // In Luxon "default" means the zone set as default for the whole program. The moment stays the
  // same, and only the hour it is written with can change. The press does not use this value:
  // calendarNavToToday reads the clock itself.
  const now = useSelector(currentTimeSelector).setZone('default');
  return (
    <Touchable
      onPress={() => dispatch(calendarNavToToday())}
      testID="agenda-today"
      style={[styles.button, innerOutline]}
    >
      <LocalizedText
        path="calendar/toolbar/today"
        args={{ time: formatDate(now, 'LT') }}
        style={globalStyles.toolbarRightButtonText}
      />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: {
    height: UI.toolbarHeight,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    paddingHorizontal: 12,
    borderLeftWidth: UI.borderWidth,
    borderLeftColor: UI.borderColor,
  },
  field: { minWidth: 0, borderRadius: 0 },
});
