/*
 * Builds the HTML of one calendar on one day as a single string. Times in minutes become points
 * through `timeRatio`; closed hours, then hours not worked, then the visits are written in that
 * order, so that blocks lie over the shades. Attendances, when there are any, take the place of
 * the opening hours in deciding what counts as worked.
 */
import type { HourRange } from '../../calendar/openingHours';
import type { VeventItem } from '../../calendar/records';
import { boxesOf } from '../../calendar/stacking';
import { colors } from '../../components/theme/colors';
import { computeWorkingHoursToDisplay, getOpenNonAttendanceHours } from '../../staff/attendances';
import { diffHours } from '../timeAxis';
import { type BlockContext, veventBlockHtml } from './block';
import { striped } from './stripes';

export interface ColumnContext extends BlockContext {
  readonly timeStart: number;
  readonly timeEnd: number;
  readonly timeRatio: (minutes: number) => number;
  readonly columnWidth: number;
}

export interface ColumnContent {
  readonly calendarId: string;
  readonly vevents: readonly VeventItem[];
  readonly attendances: readonly VeventItem[];
  /** Of the salon on that day. */
  readonly openingHours?: readonly HourRange[] | null;
}

/**
 * Ranges that only touch do not overlap: 540 to 720 and 720 to 840 give false.
 */
const overlaps = ([from, to]: HourRange, other: HourRange | undefined): boolean =>
  other !== undefined && from < other[1] && to > other[0];

/** Shades a stretch of time, cut to the shown hours. */
function shaded([from, to]: HourRange, pattern: string, { timeStart, timeEnd, timeRatio }: ColumnContext): string {
  const top = Math.floor(timeRatio(Math.max(from, timeStart)));
  // Both ends are rounded before subtracting, so that stretches which meet in time also meet on
  // screen. A stretch outside the shown hours comes out at zero or less and is left out.
  const height = Math.floor(timeRatio(Math.min(to, timeEnd))) - top;
  return height > 0 ? `<div class="closed" style="top:${top}px;height:${height}px;${pattern}"></div>` : '';
}

/** One calendar on one day: closed hours, the hours that somebody doesn't work, and the visits. */
export function agendaColumnHtml(
  { calendarId, vevents, attendances, openingHours }: ColumnContent,
  context: ColumnContext,
): string {
  const { timeStart, timeEnd, timeRatio, stripes } = context;
  const hasAttendances = attendances.length > 0;
  const working = hasAttendances
    ? computeWorkingHoursToDisplay(attendances).sort(([a], [b]) => a - b)
    : (openingHours ?? []);
  // Without stripes this is empty, and the shade keeps the background of its class.
  const patternOf = (range: HourRange) =>
    striped(stripes, hasAttendances || overlaps(range, working[0]) ? colors.white : colors.grey300, colors.grey500);
  const closed = diffHours(openingHours).map((range) => shaded(range, patternOf(range), context));
  const absent = hasAttendances
    ? getOpenNonAttendanceHours(working, timeStart, timeEnd).map((range) =>
        shaded(range, `background-color:${colors.grey300};`, context),
      )
    : [];
  const blocks = boxesOf(vevents, timeStart, timeEnd).map((box) => {
    const top = Math.floor(timeRatio(box.start));
    const height = Math.floor(timeRatio(box.end)) - top;
    // The width in points only decides how much text fits; the block itself is placed across the
    // column by the shares in `box`.
    return veventBlockHtml(box, calendarId, { top, height, width: box.width * context.columnWidth }, context);
  });
  return [...closed, ...absent, ...blocks].join('');
}
