import { compareTexts } from '../helpers/ordering';
import { isStaffList, type StaffShares } from './receipt';

interface TippedLine {
  readonly price?: number | null;
  readonly calendars?: StaffShares | null;
  readonly seller?: string | null;
}

/** Cuts an amount by weight into whole cents. Names go in alphabetical order, and the last one takes the rest. */
export function shareByWeight(amount: number, weights: Readonly<Record<string, number>>): Record<string, number> {
  const entries = Object.entries(weights).sort(([a], [b]) => compareTexts(a, b));
  const sum = entries.reduce((total, [, weight]) => total + weight, 0);
  // All for free: everybody gets the same.
  const partOf = (weight: number) => (sum === 0 ? amount / entries.length : (amount * weight) / sum);
  let shared = 0;
  return Object.fromEntries(
    entries.map(([id, weight], index) => {
      const share = index < entries.length - 1 ? Math.floor(partOf(weight)) : amount - shared;
      shared += share;
      return [id, share];
    }),
  );
}

function weightsOf(lines: readonly TippedLine[], keep?: ReadonlySet<string>): Record<string, number> {
  const weights: Record<string, number> = {};
  const add = (id: string, weight: number) => {
    weights[id] = (weights[id] ?? 0) + weight;
  };
  for (const { price, calendars, seller } of lines) {
    const amount = price ?? 0;
    if (!calendars) {
      if (seller) add(seller, amount);
    } else if (isStaffList(calendars)) {
      for (const id of Object.values(calendars)) if (!keep || keep.has(id)) add(id, amount);
    } else {
      const shares = Object.entries(calendars).sort(([a], [b]) => compareTexts(a, b));
      let shared = 0;
      for (const [index, [id, share]] of shares.entries()) {
        const part = index < shares.length - 1 ? Math.floor(amount * share) : amount - shared;
        shared += part;
        add(id, part);
      }
    }
  }
  return weights;
}

/** Splits a tip between those who worked on the lines, as much as possible only between the calendars to keep. */
export function splitTip(
  tip: number,
  lines: readonly TippedLine[],
  keep?: ReadonlySet<string>,
): Record<string, number> {
  const weights = weightsOf(lines, keep);
  return Object.keys(weights).length === 0 && keep ? splitTip(tip, lines) : shareByWeight(tip, weights);
}

interface OwnerSettings {
  readonly owners?:
    | readonly { readonly calendarId?: string | null; readonly from: number; readonly to?: number | null }[]
    | null;
}

/** Whose salon it was at a moment. */
export const getOwnerCalendar = (settings: OwnerSettings | null | undefined, at: number): string | undefined =>
  Object.values(settings?.owners ?? {}).find(({ from, to }) => from < at && (!to || to > at))?.calendarId ?? undefined;
