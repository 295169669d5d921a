/*
 * Renders the side panel of the agenda: a small month, the list of calendars and the buttons for
 * staff. The parts pass nothing to each other; each reads the store through selectors and
 * dispatches actions, so a press comes back as a new selection. Whether the panel itself shows is
 * also in the store, under globalUI, and three places here change it: choosing a date, the
 * attendances button and useRoomFor. They all dispatch leftPanelVisibilityChanged without a value,
 * which turns the visibility over, so each has to know or check the present state first.
 */
import { memo, useDeferredValue, useEffect, useLayoutEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useDispatch, useSelector, useStore } from 'react-redux';
import { Button } from '../components/buttons/Button';
import { type CheckboxNode, type CheckboxNodes, CheckboxTree } from '../components/CheckboxTree';
import { ToggleSwitch } from '../components/inputs/ToggleSwitch';
import { LocalizedText } from '../components/LocalizedText';
import { Minical } from '../components/pickers/Minical';
import { WithRelooking } from '../components/relooking';
import { colors, UI } from '../components/theme';
import { businessOrderedAvailablePeopleCalendars } from '../core/business/calendars';
import { businessHasTimeClockModuleEnabledSelector } from '../core/business/selectors';
import {
  currentPromptHasChanged,
  getIsLargeScreen,
  getLeftPanelWidth,
  leftPanelVisibilityChanged,
} from '../core/globalUI/state';
import { lazyComponent } from '../core/lazyComponent';
import type { State } from '../core/store/state';
import { addressIn } from '../i18n/addresses';
import { useTranslate } from '../i18n/translation';
import { openAddress } from '../platform/links';
import { getHasTimeClock } from '../staff/timeClocks/state';
import { TimeClockInfo } from '../staff/timeClocks/TimeClockInfo';
import { calendarNavToDate, calendarsVisibilityChanged, userToggledWeekCalendarMode } from './actions';
import {
  getIsDisplayingAttendancesMenu,
  requestToggleAttendancesMenu,
  toggleAttendancesMenu,
} from './attendance/menuState';
import {
  getCalendarsTree,
  getHasWeekCalendarMode,
  getIsMultiWeekMode,
  getPeriodDescription,
  getShowsNow,
  getVisibleCalendars,
  nextCalendarId,
  nextCalendarIds,
  periodTypeIsWeek,
} from './selectors';

/** Picks the date and the calendars that the agenda shows. */
export function AgendaLeftPanel() {
  const dispatch = useDispatch();
  const { days } = useSelector(getPeriodDescription);
  const width = useSelector(getLeftPanelWidth);
  const isFloating = useSelector(({ globalUI }: State) => globalUI.leftPanelShouldFloat);
  return (
    <>
      <Minical
        date={days[0]}
        highlightDates={days}
        width={width - UI.borderWidth}
        onSelect={(date) => {
          dispatch(calendarNavToDate(date));
          // A floating panel was open when the date in it was pressed, so turning the visibility
          // over closes it.
          if (isFloating) dispatch(leftPanelVisibilityChanged());
        }}
      />
      <ScrollView style={styles.calendars}>
        <Calendars />
      </ScrollView>
      <PanelButtons />
    </>
  );
}

/**
 * It takes no props, so memo spares the tree a render when only the panel around it renders again,
 * for instance after another date is chosen.
 */
const Calendars = memo(function Calendars() {
  const dispatch = useDispatch();
  const translate = useTranslate();
  const tree = useSelector(getCalendarsTree);
  const visible = useSelector(getVisibleCalendars);
  const isWeek = useSelector(periodTypeIsWeek);
  const isMulti = useSelector(getHasWeekCalendarMode);
  // The switch for the week mode sends one of these two: calendarId when it leaves the mode with
  // several calendars, calendarIds when it enters it.
  const calendarId = useSelector(nextCalendarId);
  const calendarIds = useSelector(nextCalendarIds);
  // In a week without the mode for several calendars, the tree works as radio buttons and exactly
  // one calendar is chosen.
  const isSingle = isWeek && !isMulti;

  const nodes: CheckboxNodes = tree.map(({ name = '', selected, children }) => ({
    name,
    selected,
    children: children.map((calendar): CheckboxNode => ({ name: calendar.name ?? '', selected: calendar.selected })),
  }));

  // Handles a press on one calendar or on a whole group, whose ids then come together. A group
  // that is shown only in part is first completed, and the next press hides it: with a and b
  // pressed and only a visible, shown is 1 of 2, so both are shown; pressed again, shown is 2 of
  // 2, so both are hidden if others remain.
  const press = (ids: readonly string[]) => {
    const [first = ''] = ids;
    if (isSingle) {
      // Pressing the calendar that is already shown does nothing, since a radio button cannot be
      // cleared by its own press.
      if (!visible.includes(first)) {
        dispatch(calendarsVisibilityChanged({ calendarId: first, visible: true, exclusive: true }));
      }
      return;
    }
    // Both comparisons are needed. With a and b visible and both pressed, 2 = 2 = 2 and nothing
    // happens, as hiding them would leave none. With only a visible, shown also equals
    // visible.length, but 1 is not 2, so the press may still add b.
    const shown = ids.filter((id) => visible.includes(id)).length;
    // One always stays.
    if (shown === visible.length && shown === ids.length) return;
    dispatch(calendarsVisibilityChanged({ calendarIds: ids, exclusive: false, visible: shown < ids.length }));
  };

  return (
    <View style={styles.tree}>
      {isWeek && (
        <View style={styles.mode}>
          <LocalizedText path="calendar/toggleWeekMode" style={styles.label} />
          <ToggleSwitch
            size="small"
            isChecked={isMulti}
            aria-label={translate('calendar/toggleWeekMode')}
            onToggle={() => dispatch(userToggledWeekCalendarMode(isMulti ? { calendarId } : { calendarIds }))}
          />
        </View>
      )}
      <CheckboxTree
        tree={nodes}
        radio={isSingle}
        multiple={!isSingle}
        onPress={press}
        additionnalContent={Badge}
        testIDPrefix="calendar"
      />
    </View>
  );
});

function Badge({ calendarId }: { calendarId: string }) {
  // Both selectors are called in every render. A hook to the right of && would be skipped whenever
  // the left side is false, and React needs the same hooks in the same order.
  const hasTimeClock = useSelector(getHasTimeClock);
  // Another day shows first, and then who is there.
  const isShown = useDeferredValue(useSelector(getShowsNow) && hasTimeClock);
  return isShown && <TimeClockInfo calendarId={calendarId} displayTimer />;
}

/**
 * Created once at module level, so that the preload and the prompt further down use the same
 * component.
 */
const TimeClockModal = lazyComponent(() => import('../staff/timeClocks/TimeClockModal'), 'TimeClockModal');

/** What needs the width of a small tablet takes the panel away, which comes back after it. */
function useRoomFor(isShown: boolean) {
  // The visibility is read with getState and not with a selector. As a dependency of the effect it
  // would change as soon as the panel is hidden, and the cleanup would bring the panel straight
  // back.
  const { dispatch, getState } = useStore<State>();
  // A layout effect runs before the browser paints, so the panel and what takes its place are not
  // seen side by side for a moment.
  useLayoutEffect(() => {
    // Without a cleanup, a panel that was already hidden stays hidden afterwards.
    if (!isShown || !getState().globalUI.showLeftPanel) return;
    dispatch(leftPanelVisibilityChanged());
    return () => {
      // The panel may have been shown again in the meantime, and then another dispatch would hide
      // it. The cleanup also runs when the component unmounts.
      if (!getState().globalUI.showLeftPanel) dispatch(leftPanelVisibilityChanged());
    };
  }, [isShown, dispatch, getState]);
}

const PanelButtons = memo(function PanelButtons() {
  const dispatch = useDispatch();
  const translate = useTranslate();
  // While there is no list of calendars yet, the size counts as 0 and the buttons of the time
  // clock stay away.
  const hasStaff = (useSelector(businessOrderedAvailablePeopleCalendars)?.size ?? 0) > 0;
  const hasTimeClock = useSelector(businessHasTimeClockModuleEnabledSelector) && hasStaff;
  const isOpen = useSelector(getIsDisplayingAttendancesMenu);
  const isFloating = useSelector(({ globalUI }: State) => globalUI.leftPanelShouldFloat);
  const isLarge = useSelector(getIsLargeScreen);
  // A large screen has room for both, and a floating panel is closed by toggle instead.
  useRoomFor(isOpen && !isLarge && !isFloating);
  const isMultiWeek = useSelector(getIsMultiWeekMode);
  const helpCenter = addressIn(translate, 'link/helpCenter');
  // Staff clock in without a connection, too.
  useEffect(() => {
    // A failed preload only leaves a warning in the console.
    if (hasTimeClock) TimeClockModal.preload().catch(console.warn);
  }, [hasTimeClock]);
  // The return comes after all the hooks, because React does not allow their number to change
  // between renders. With neither staff to clock in nor a help address, the bar with its border is
  // left out.
  if (!hasTimeClock && !helpCenter) return null;
  const toggle = () => {
    // The floating panel closes in either direction, whether the press opens or closes the
    // attendances.
    if (isFloating) dispatch(leftPanelVisibilityChanged());
    dispatch(isOpen ? toggleAttendancesMenu() : requestToggleAttendancesMenu());
  };
  return (
    <WithRelooking>
      <View style={styles.buttons}>
        {!hasTimeClock && helpCenter && <Button text="accMenu/helpCenter" onPress={() => openAddress(helpCenter)} />}
        {hasTimeClock && !isMultiWeek && (
          <Button
            secondary
            testID="attendances-btn"
            text={`calendars/calendar/buttons/${isOpen ? 'closeAttendances' : 'openAttendances'}`}
            onPress={toggle}
            style={styles.button}
            textStyle={styles.buttonText}
          />
        )}
        {hasTimeClock && (
          <Button
            testID="clock-in-btn"
            text="calendars/calendar/buttons/clockIn"
            onPress={() => dispatch(currentPromptHasChanged({ component: TimeClockModal }))}
            style={styles.button}
            textStyle={styles.buttonText}
          />
        )}
      </View>
    </WithRelooking>
  );
});

/**
 * Only the calendars grow, so their list scrolls in the height that the month and the buttons
 * leave free.
 */
const styles = StyleSheet.create({
  calendars: { flex: 1, borderTopWidth: UI.borderWidth, borderTopColor: colors.borderGrey },
  tree: { paddingHorizontal: 16, paddingVertical: 12 },
  mode: { flexDirection: 'row', alignItems: 'center', gap: 8, marginBottom: 12 },
  label: { flex: 1, fontSize: 13, lineHeight: 18, color: colors.grey900 },
  buttons: {
    flexDirection: 'row',
    gap: 8,
    padding: 12,
    borderTopWidth: UI.borderWidth,
    borderTopColor: colors.borderGrey,
  },
  // Side by side they leave their height to the calendars.
  button: { flex: 1, paddingHorizontal: 8 },
  buttonText: { fontSize: 13, lineHeight: 16 },
});
