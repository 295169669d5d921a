import type { StatsCardContent, StatsItem } from './StatsCard';

export const sumOfItems = (items: readonly StatsItem[] = []): number =>
  items.reduce((sum, { total }) => sum + (total || 0), 0);

const MISSING = 'pos/period/dashboard/missingData';

/** The items that a chart can draw, or what is said in place of them: nothing while they are on their way. */
export function drawnItems({ data = [], total, isLoading, errorText }: StatsCardContent) {
  const whole = total ?? sumOfItems(data);
  const note = errorText ?? (whole > 0 ? undefined : MISSING);
  return {
    whole,
    items: data.filter((item) => item.total > 0),
    instead: isLoading ? {} : note === undefined ? undefined : { text: note },
  };
}

/** One decimal at most. */
export const shareOf = (figure: number, whole: number): string => `${Math.round((figure / whole) * 1000) / 10}%`;
