import { times } from '../helpers/lists';

interface Tips {
  readonly amount: number;
  readonly count: number;
}

/** As the server tells them: by who received them, then by how they were paid. */
export type TipsByCalendar = Readonly<Record<string, Readonly<Record<string, Tips>>>>;

export interface TippedCalendar {
  readonly id: string;
  readonly name: string;
  readonly deletedAt?: number | null;
}

const NONE: Tips = { amount: 0, count: 0 };

const sumOf = (tips: readonly (Tips | undefined)[]): Tips =>
  tips.reduce<Tips>((sum, one = NONE) => ({ amount: sum.amount + one.amount, count: sum.count + one.count }), NONE);

/**
 * A row for each calendar, with all of its tips and those of each column, and the line that adds them up. A column
 * counts the tips of one or more methods. Who has left is listed only with tips.
 */
export function tipsTable(
  found: TipsByCalendar,
  calendars: readonly TippedCalendar[],
  columns: readonly (readonly string[])[],
) {
  const rows = calendars.flatMap(({ id, name, deletedAt }) => {
    const received = found[id] ?? {};
    const total = sumOf(Object.values(received));
    if (deletedAt && !total.amount && !total.count) return [];
    return [{ name, tips: [total, ...columns.map((methods) => sumOf(methods.map((method) => received[method])))] }];
  });
  const footer = {
    isFooter: true as const,
    tips: times(columns.length + 1, (place) => sumOf(rows.map(({ tips }) => tips[place]))),
  };
  return { rows, footer };
}
