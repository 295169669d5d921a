import { useCallback, useDeferredValue, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch, useSelector, useStore } from 'react-redux';
import { recurringVeventsSelector } from '../../calendar/state';
import { ActivityIndicator } from '../../components/indicators/ActivityIndicator';
import { colors, UI } from '../../components/theme';
import { useIsDrawn } from '../../components/useIsDrawn';
import { isConnected } from '../../core/globalUI/state';
import type { AgendaItem } from '../../core/modalScreens';
import { openModal } from '../../core/modals';
import type { State } from '../../core/store/state';
import { onNextFrame } from '../../platform/frames';
import { type GestureHandlers, type Point, recogniseGestures, scrollOnlyUpAndDown } from '../../platform/gestures';
import { getColumnHeight } from '../../staff/attendances';
import { calendarNavBackwards, calendarNavForward } from '../actions';
import { getIsDisplayingAttendancesMenu, toggleAttendancesMenu } from '../attendance/menuState';
import { useColoredCalendar } from '../display/selectors';
import { Picture } from '../picture/Picture';
import {
  type Column,
  getCalendarHeaderHeight,
  getCalendarHeight,
  getCalendarWidth,
  getColumns,
  getColumnWidth,
  getCurrentPeriodLoadingState,
  getIntervalDescription,
  getIntervalHeight,
  getIsMultiWeekMode,
  getNextColumns,
  getPeriodDescription,
  getPrevColumns,
  getTimeEnd,
  getTimeStart,
  getUsesBindings,
  mergedVeventsOfCell,
} from '../selectors';
import { AgendaBackground } from './AgendaBackground';
import { AgendaHeader } from './AgendaHeader';
import { useAttendanceCells } from './AttendancesHeader';
import { CurrentTimeLine } from './CurrentTimeLine';
import { cellAt, type GridPlace, itemOf, type PressedCell, veventAt } from './cells';
import { PressTooltip } from './PressTooltip';

/** A swipe of so many points turns the page. */
const PAGE_SWIPE = 100;
const SLIDE = 80;
const SPRING_BACK = 200;
const TOOLTIP_GAP = 30;

const useHeaderHeight = (): { height: number; attendancesHeight: number } => {
  const closed = useSelector(getCalendarHeaderHeight);
  const isMultiWeek = useSelector(getIsMultiWeekMode);
  const isOpen = useSelector(getIsDisplayingAttendancesMenu) && !isMultiWeek;
  const columnWidth = useSelector(getColumnWidth);
  const usesBindings = useSelector(getUsesBindings);
  const cells = useAttendanceCells(isOpen);
  if (!isOpen) return { height: closed, attendancesHeight: 0 };
  const attendancesHeight = getColumnHeight(
    cells.map(({ hours }) => hours),
    columnWidth,
  );
  const bindings = usesBindings ? UI.calendarBindingsHeaderHeight : 0;
  return { height: UI.calendarMainHeaderHeight + attendancesHeight + bindings, attendancesHeight };
};

const elementOf = (view: unknown): HTMLElement | undefined => (view instanceof HTMLElement ? view : undefined);

/** The Tab key doesn't stop at days that are out of view. */
const passOver = (view: unknown) => {
  const element = elementOf(view);
  if (element) element.inert = true;
};

/** Days and calendars with their visits: swiped from page to page, scrolled, tapped and held. */
export function AgendaGrid() {
  const dispatch = useDispatch();
  const store = useStore<State>();
  const width = useSelector(getCalendarWidth);
  const height = useSelector(getCalendarHeight);
  const period = useSelector(getPeriodDescription);
  const isLoaded = useSelector(getCurrentPeriodLoadingState);
  const online = useSelector(isConnected);
  const isColored = useSelector(useColoredCalendar);
  const columnWidth = useSelector(getColumnWidth);
  const rowHeight = useSelector(getIntervalHeight);
  const columns = useSelector(getColumns);
  const rows = useSelector(getIntervalDescription);
  const isMenuOpen = useSelector(getIsDisplayingAttendancesMenu);
  const { height: headerHeight, attendancesHeight } = useHeaderHeight();
  const [pressed, setPressed] = useState<PressedCell>();

  const grid = useRef<View>(null);
  const strip = useRef<View>(null);
  const body = useRef<View>(null);

  const editVevent = useCallback(
    (initialVevent: AgendaItem) => dispatch(openModal('VeventForm', { initialVevent })),
    [dispatch],
  );
  const editBinding = useCallback(
    (initialBinding: AgendaItem) => dispatch(openModal('BindingForm', { initialBinding })),
    [dispatch],
  );
  const editAttendance = useCallback(
    (initialVevent: AgendaItem) => dispatch(openModal('AttendanceForm', { initialVevent })),
    [dispatch],
  );

  /** Sets the strip of headers directly: React draws nothing while a finger moves. */
  const moveStrip = useCallback((distance: number, duration = 0) => {
    const element = elementOf(strip.current);
    if (!element) return;
    element.style.transition = duration > 0 ? `transform ${duration}ms ease-out` : 'none';
    element.style.transform = `translateX(${distance}px)`;
  }, []);

  const turnPage = useCallback(
    (direction: 1 | -1) => {
      moveStrip(-direction * width, SLIDE);
      setTimeout(
        () => onNextFrame(() => dispatch(direction > 0 ? calendarNavForward() : calendarNavBackwards())),
        SLIDE,
      );
    },
    [dispatch, moveStrip, width],
  );

  // biome-ignore lint/correctness/useExhaustiveDependencies: the header that slid in is the current one now
  useLayoutEffect(() => moveStrip(0), [period.key, width, moveStrip]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: other rows begin at their top
  useLayoutEffect(() => {
    elementOf(body.current)?.scrollTo(0, 0);
  }, [height]);

  const place = (): GridPlace => ({
    columns,
    columnWidth,
    rows,
    rowHeight,
    headerHeight,
    scrolled: elementOf(body.current)?.scrollTop ?? 0,
  });
  const newItem = ({ ref, calendarId }: Column, startTime = 0): AgendaItem => ({ startTime, day: ref, calendarId });

  const tap = (point: Point) => {
    const cell = cellAt(point, place());
    const column = cell && columns[cell.column];
    const row = cell?.row === undefined ? undefined : rows[cell.row];
    // What stands in the header takes its own taps.
    if (!column || !row || !cell) return;
    if (isMenuOpen) {
      dispatch(toggleAttendancesMenu());
      return;
    }
    const state = store.getState();
    const items = mergedVeventsOfCell(state, { calendarId: column.calendarId, day: column.ref });
    const [timeStart, timeEnd] = [getTimeStart(state), getTimeEnd(state)];
    const down = point.y - headerHeight + place().scrolled;
    const found = veventAt(
      items,
      {
        minute: timeStart + (down * (timeEnd - timeStart)) / height,
        rowStart: row.start,
        part: (point.x - UI.timelineWidth) / columnWidth - cell.column,
      },
      { timeStart, timeEnd },
    );
    if (!found) {
      editVevent(newItem(column, row.start));
      return;
    }
    const series = found.recurringVeventId ? recurringVeventsSelector(state).get(found.recurringVeventId) : undefined;
    editVevent(itemOf(found, column.calendarId, series?.sequence));
  };

  const usesBindings = useSelector(getUsesBindings);
  const isMultiWeek = useSelector(getIsMultiWeekMode);
  const hold = (point: Point) => {
    const cell = cellAt(point, place());
    const isOnBindings =
      usesBindings &&
      !isMultiWeek &&
      point.y >= headerHeight - UI.calendarBindingsHeaderHeight &&
      point.y < headerHeight;
    const isPressable = cell && !isMenuOpen && (cell.row !== undefined || isOnBindings);
    setPressed((former) =>
      isPressable ? (former?.column === cell.column && former.row === cell.row ? former : cell) : undefined,
    );
  };
  const endHold = (point: Point | undefined) => {
    setPressed(undefined);
    const column = pressed && columns[pressed.column];
    if (!point || !column) return;
    if (pressed.row === undefined) editBinding(newItem(column));
    else editVevent(newItem(column, rows[pressed.row]?.start));
  };

  const draggedFrom = useRef<number>(undefined);
  const handlers: GestureHandlers = {
    onSwipe: (distance) => moveStrip(distance),
    onSwipeEnd: (distance) => {
      if (Math.abs(distance) < PAGE_SWIPE) moveStrip(0, SPRING_BACK);
      else turnPage(distance < 0 ? 1 : -1);
    },
    onHold: hold,
    onHoldEnd: endHold,
    onTap: tap,
    onDrag: (distance) => {
      const scroller = elementOf(body.current);
      if (!scroller) return;
      draggedFrom.current ??= scroller.scrollTop;
      scroller.scrollTop = draggedFrom.current - distance;
    },
    onDragEnd: () => {
      draggedFrom.current = undefined;
    },
  };
  const latest = useRef(handlers);
  useLayoutEffect(() => {
    latest.current = handlers;
  });
  useEffect(() => {
    const [element, scroller] = [elementOf(grid.current), elementOf(body.current)];
    if (scroller) scrollOnlyUpAndDown(scroller);
    if (element) return recogniseGestures(element, () => latest.current);
  }, []);

  const isDrawn = useIsDrawn();
  // What only a swipe brings into view follows when the shown period is drawn.
  const headers = [
    { columns: useDeferredValue(useSelector(getPrevColumns)), left: -width },
    { columns, left: 0 },
    { columns: useDeferredValue(useSelector(getNextColumns)), left: width },
  ];

  return (
    <View ref={grid} style={styles.grid} testID="agenda-grid">
      <View ref={strip} style={{ height: headerHeight }}>
        {headers.map((header, index) => (
          <View
            key={index}
            ref={index === 1 ? undefined : passOver}
            aria-hidden={index !== 1}
            style={[styles.header, { left: header.left, width }]}
          >
            {(isDrawn || index === 1) && (
              <AgendaHeader
                columns={header.columns}
                attendancesHeight={index === 1 ? attendancesHeight : 0}
                editBinding={editBinding}
                editAttendance={editAttendance}
              />
            )}
          </View>
        ))}
      </View>
      <View style={[styles.corner, { height: headerHeight }, isColored && styles.colored]} />
      <View ref={body} style={styles.body}>
        <View style={[styles.hours, { height }]}>
          <AgendaBackground isDimmed={isMenuOpen} />
          {isLoaded && <Picture />}
          <CurrentTimeLine isDimmed={isMenuOpen} />
        </View>
      </View>
      {pressed && <PressedMark pressed={pressed} place={place()} />}
      {!isLoaded && online && <ActivityIndicator />}
    </View>
  );
}

/** The cell that a finger holds, and above it what it stands for; below it in the first rows. */
function PressedMark({ pressed: { column, row }, place }: { pressed: PressedCell; place: GridPlace }) {
  const { columns, columnWidth, rows, rowHeight, headerHeight, scrolled } = place;
  const left = UI.timelineWidth + column * columnWidth;
  const top =
    row === undefined
      ? headerHeight - UI.calendarBindingsHeaderHeight
      : headerHeight + Math.max(0, row * rowHeight - scrolled);
  const height = row === undefined ? UI.calendarBindingsHeaderHeight : rowHeight;
  const [cell, interval] = [columns[column], row === undefined ? undefined : rows[row]];
  const above = top - UI.calendarTooltipHeight - TOOLTIP_GAP;
  const isBelow = above < 0;
  // Often wider than its column, it grows towards the middle of the grid.
  const side = column < columns.length / 2 ? { left } : { right: (columns.length - 1 - column) * columnWidth };
  return (
    <>
      <View pointerEvents="none" style={[styles.pressed, { left, top, width: columnWidth, height }]} />
      {cell && interval && (
        <View
          pointerEvents="none"
          testID="press-tooltip"
          style={[styles.tooltip, side, { top: isBelow ? top + height + TOOLTIP_GAP : above }]}
        >
          <PressTooltip
            day={cell.day}
            startTime={interval.start}
            calendarId={cell.calendarId}
            width={columnWidth}
            isBelow={isBelow}
          />
        </View>
      )}
    </>
  );
}

/** What is hidden so can't be scrolled aside, by nothing. Known to browsers only, and so not to the types of styles. */
const clipped: object = { overflow: 'clip' };

const styles = StyleSheet.create({
  grid: { flex: 1, ...clipped },
  header: { position: 'absolute', top: 0, bottom: 0 },
  corner: { position: 'absolute', top: 0, left: 0, width: UI.timelineWidth, backgroundColor: colors.white },
  colored: { backgroundColor: colors.grey100 },
  body: { flex: 1, overflow: 'scroll' },
  // After the last hour, the line of the current time would make room for itself.
  hours: clipped,
  pressed: { position: 'absolute', backgroundColor: 'rgb(210, 211, 212)', zIndex: UI.layers.calendarTooltip },
  tooltip: { position: 'absolute', zIndex: UI.layers.calendarTooltip },
});
