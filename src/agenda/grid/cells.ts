import type { VeventItem } from '../../calendar/records';
import { boxesOf } from '../../calendar/stacking';
import { UI } from '../../components/theme/ui';
import type { AgendaItem } from '../../core/modalScreens';
import type { Point } from '../../platform/gestures';
import type { Column } from '../selectors';
import type { IntervalRow } from '../timeAxis';

/** How the grid lies below a point. */
export interface GridPlace {
  readonly columns: readonly Column[];
  readonly columnWidth: number;
  readonly rows: readonly IntervalRow[];
  readonly rowHeight: number;
  readonly headerHeight: number;
  /** How far the body is scrolled. */
  readonly scrolled: number;
}

export interface PressedCell {
  readonly column: number;
  /** None in the header. */
  readonly row?: number;
}

const clamped = (index: number, size: number): number => Math.min(Math.max(index, 0), Math.max(0, size - 1));

/** The cell under a point of the grid; nothing over the timeline. */
export function cellAt({ x, y }: Point, place: GridPlace): PressedCell | undefined {
  const { columns, columnWidth, rows, rowHeight, headerHeight, scrolled } = place;
  if (x < UI.timelineWidth || columns.length === 0) return undefined;
  const column = clamped(Math.floor((x - UI.timelineWidth) / columnWidth), columns.length);
  if (y < headerHeight) return { column };
  return { column, row: clamped(Math.floor((y - headerHeight + scrolled) / rowHeight), rows.length) };
}

interface Shown {
  readonly timeStart: number;
  readonly timeEnd: number;
}

/** The visit that is drawn at a place of its column: at the very minute, else at the beginning of the row. */
export function veventAt(
  items: readonly VeventItem[],
  { minute, rowStart, part }: { readonly minute: number; readonly rowStart: number; readonly part: number },
  { timeStart, timeEnd }: Shown,
): VeventItem | undefined {
  const boxes = boxesOf(items, timeStart, timeEnd).filter(({ left, width }) => part >= left && part < left + width);
  const at = (time: number) => boxes.find(({ start, end }) => start <= time && time < end)?.item;
  return at(minute) ?? at(rowStart);
}

/** What the forms are told of an item that exists. An occurrence is known by its series and its start. */
export const itemOf = (
  { id, recurringVeventId, sequence, start }: VeventItem,
  calendarId: string,
  sequenceOfSeries?: string,
): AgendaItem =>
  recurringVeventId
    ? { id: recurringVeventId, calendarId, sequence: (sequenceOfSeries ?? sequence).split(','), occurence: start }
    : { id, calendarId, sequence: sequence.split(',') };
