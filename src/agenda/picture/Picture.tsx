/*
 * Draws the columns of the agenda as HTML in a single iframe to the right of the timeline.
 * Selectors supply a context shared by all columns, and lists of visits and attendances that run
 * parallel to the columns. After a render, each column's content and the context pass through a
 * cache that returns its HTML, and `drawPicture` receives the whole set. This waits until the
 * frame has loaded and its font step is done.
 */
import { createSelector } from '@reduxjs/toolkit';
import { createElement, memo, useCallback, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { shallowEqual, useSelector } from 'react-redux';
import { getColumnHours } from '../../calendar/openingHours';
import { recurringVeventsSelector } from '../../calendar/state';
import { weeklyHoursSelector } from '../../calendar/weeklyHours';
import { UI } from '../../components/theme/ui';
import { businessAllCalendars } from '../../core/business/calendars';
import { hasPOS } from '../../core/business/countryGates';
import {
  businessHasTimeClockModuleEnabledSelector,
  businessOpeningHoursExceptions,
  currentBusinessUnavailabilitiesColor,
} from '../../core/business/selectors';
import type { State } from '../../core/store/state';
import { FALLBACK_LANGUAGE } from '../../i18n/languages';
import { getLanguage } from '../../i18n/locale';
import { useTranslate } from '../../i18n/translation';
import { drawPicture, type PictureColumn, pictureDocument, pictureFont } from '../../platform/picture';
import { getAbsenceReasons } from '../../staff/absences/state';
import { getIsDisplayingAttendancesMenu } from '../attendance/menuState';
import { getSettingsCalendar, useColoredCalendar } from '../display/selectors';
import {
  attendancesOfCell,
  type Column,
  getCalendarHeight,
  getCalendarWidth,
  getColumns,
  getColumnWidth,
  getIntervalHeight,
  getIntervals,
  getIsMultiWeekMode,
  getPeriodDescription,
  getTimeEnd,
  getTimeRatio,
  getTimeStart,
  mergedVeventsOfCell,
} from '../selectors';
import { agendaColumnHtml, type ColumnContent, type ColumnContext } from './column';
import { shownTexts } from './displaySettings';
import { stripesFor } from './stripes';
import { PICTURE_STYLES } from './styles';

/** What every column is drawn with. It changes seldom, and then all are drawn again. */
const contextSelector = createSelector(
  [
    (state: State) => state.services,
    businessAllCalendars,
    getAbsenceReasons,
    recurringVeventsSelector,
    getSettingsCalendar,
    createSelector(
      [getTimeStart, getTimeEnd, getTimeRatio, getIntervals, getIntervalHeight, getColumnWidth],
      (timeStart, timeEnd, timeRatio, { minor }, intervalHeight, columnWidth) => ({
        timeStart,
        timeEnd,
        timeRatio,
        interval: minor,
        columnWidth,
        stripes: stripesFor(intervalHeight, columnWidth),
      }),
    ),
    createSelector(
      [
        useColoredCalendar,
        getIsMultiWeekMode,
        hasPOS,
        businessHasTimeClockModuleEnabledSelector,
        currentBusinessUnavailabilitiesColor,
        (state: State) => getLanguage(state) ?? FALLBACK_LANGUAGE,
      ],
      (isColored, isMultiWeek, hasRegister, hasTimeClock, unavailabilitiesColor, language) => ({
        isColored,
        isMultiWeek,
        hasRegister,
        hasTimeClock,
        unavailabilitiesColor,
        language,
      }),
    ),
  ],
  (services, calendars, absences, recurringVevents, settings, geometry, looks) => ({
    services,
    calendars,
    absences,
    recurringVevents,
    shown: shownTexts(settings),
    ...geometry,
    ...looks,
  }),
);

/**
 * The HTML together with the very inputs it was written from, so that a later call can tell
 * whether it still holds.
 */
interface Held {
  readonly content: ColumnContent;
  readonly context: ColumnContext;
  readonly html: string;
}

/** A column is written again only when something in it has changed. */
function useColumnHtml() {
  // One Map for the life of the component. It is changed in place and never replaced, so filling
  // it causes no render.
  const [held] = useState(() => new Map<string, Held>());
  return useCallback(
    (key: string, content: ColumnContent, context: ColumnContext): string => {
      const former = held.get(key);
      // The context is compared by identity, the content entry by entry, because the content
      // object is built anew for each drawing while its lists can stay the same.
      if (former?.context === context && shallowEqual(former.content, content)) return former.html;
      // Keeps columns of periods long left from piling up. Clearing comes before the new entry is
      // set, so that one survives; the others are simply written again when they are next needed.
      if (held.size > 500) held.clear();
      const html = agendaColumnHtml(content, context);
      held.set(key, { content, context, html });
      return html;
    },
    [held],
  );
}

/**
 * Reads one value per column, in the order of the columns, so that an index fits both. The comma
 * in `<Cell,>` keeps TSX from taking it for a tag.
 */
const useCells = <Cell,>(
  columns: readonly Column[],
  read: (state: State, cell: { calendarId: string; day: string }) => Cell,
) =>
  useSelector(
    (state: State) => columns.map(({ calendarId, ref }) => read(state, { calendarId, day: ref })),
    shallowEqual,
  );

/** The visits, absences and closed hours of the shown period, in one document that takes no touches. */
export const Picture = memo(function Picture() {
  const translate = useTranslate();
  const shared = useSelector(contextSelector);
  const { days, refs } = useSelector(getPeriodDescription);
  const columns = useSelector(getColumns);
  const vevents = useCells(columns, mergedVeventsOfCell);
  const attendances = useCells(columns, attendancesOfCell);
  const weeklyOn = useSelector(weeklyHoursSelector);
  const exceptions = useSelector(businessOpeningHoursExceptions);
  const isDimmed = useSelector(getIsDisplayingAttendancesMenu);
  // The picture begins right of the timeline, so its width leaves that out.
  const width = useSelector(getCalendarWidth) - UI.timelineWidth;
  const height = useSelector(getCalendarHeight);
  const htmlOf = useColumnHtml();
  // Without the memo each render would make a new context, and no cached column would ever match.
  const context = useMemo((): ColumnContext => ({ ...shared, translate }), [shared, translate]);
  // Worked out once per day and shared by the calendars of that day. The memo also keeps each
  // result the same object between renders, which the cache relies on. `values()` is called for
  // each day, since an iterator can be walked only once.
  const hours = useMemo(
    () =>
      new Map(
        days.map((day, index) => {
          const ref = refs[index] ?? '';
          return [ref, getColumnHours(day, weeklyOn(ref), exceptions.values())];
        }),
      ),
    [days, refs, weeklyOn, exceptions],
  );

  const frame = useRef<HTMLIFrameElement>(null);
  // Turning true causes the render whose effect draws for the first time.
  const [isOpen, setIsOpen] = useState(false);
  // Kept in state so that it stays the same: another `srcDoc` would load the frame anew and lose
  // what was drawn.
  const [source] = useState(() => pictureDocument(PICTURE_STYLES));
  // Runs after every render, before the browser paints. Columns that haven't changed cost little,
  // as their HTML comes from the cache.
  useLayoutEffect(() => {
    if (!isOpen || !frame.current) return;
    const drawn = columns.map(({ key, calendarId, ref }, index): PictureColumn => {
      const content = {
        calendarId,
        vevents: vevents[index] ?? [],
        attendances: attendances[index] ?? [],
        openingHours: hours.get(ref),
      };
      const { columnWidth } = context;
      // Columns stand side by side: with a width of 120 the third begins at 240.
      return { key, left: columnWidth * index, width: columnWidth, html: htmlOf(key, content, context) };
    });
    drawPicture(frame.current, drawn, { width, height, isDimmed });
  });

  // Touches pass through to what lies beneath. The sandbox lets the app reach the frame's document
  // while no script runs inside it, and the negative `tabIndex` keeps the frame out of the tab
  // order.
  return (
    <View style={[styles.picture, { width, height }]} pointerEvents="none">
      {createElement('iframe', {
        ref: frame,
        title: translate('tab/CALENDAR'),
        'data-testid': 'agenda-picture',
        sandbox: 'allow-same-origin',
        srcDoc: source,
        tabIndex: -1,
        // Nothing can be drawn before the document exists, and `isOpen` waits for the font step
        // too.
        onLoad: () => pictureFont(frame.current).then(() => setIsOpen(true)),
        style: FRAME,
      })}
    </View>
  );
});

const FRAME = { border: 0, width: '100%', height: '100%', pointerEvents: 'none' } as const;

/**
 * `left` matches the timeline's width that was taken off the picture's own.
 */
const styles = StyleSheet.create({
  picture: { position: 'absolute', top: 0, left: UI.timelineWidth },
});
