import type { DateTime } from 'luxon';
import { amountOf } from '../../helpers/sums';

export interface PlannedInstalment {
  readonly dueDate: DateTime;
  /** Cents. */
  readonly amount: number;
}

export interface InstalmentPlan {
  readonly total: number;
  /** Null while nobody has chosen how many instalments there are. */
  readonly count: number | null;
  /** The amounts are typed one by one, and the last one takes the rest. */
  readonly isCustom: boolean;
  readonly instalments: readonly PlannedInstalment[];
}

/** Equal parts in whole cents. What can't be divided is paid first. */
export function instalmentAmounts(total: number, count: number | null): number[] {
  if (!total || !count || count < 1) return [];
  const part = Math.floor(total / count);
  return Array.from({ length: count }, (_, index) => (index === 0 ? part + (total % count) : part));
}

const byDueDate = (a: PlannedInstalment, b: PlannedInstalment): number => a.dueDate.toMillis() - b.dueDate.toMillis();

/** The plan after a change of its total, its count or the way in which it is shared. Days that were chosen stay. */
export function changedPlan(plan: InstalmentPlan, changes: Partial<InstalmentPlan>, now: DateTime): InstalmentPlan {
  const changed = { ...plan, ...changes };
  // Until another total is typed, the days wait for it.
  const amounts = changed.total
    ? instalmentAmounts(changed.total, changed.count)
    : plan.instalments.slice(0, changed.count ?? 0).map(() => 0);
  const instalments = amounts.map((amount, index) => ({
    dueDate: plan.instalments[index]?.dueDate ?? now.plus({ months: index }),
    amount: changed.isCustom ? 0 : amount,
  }));
  return {
    ...changed,
    instalments: changed.isCustom ? balanced(instalments, changed.total) : instalments.sort(byDueDate),
  };
}

/** The latest instalment takes what the others leave. */
function balanced(instalments: readonly PlannedInstalment[], total: number): readonly PlannedInstalment[] {
  const ordered = [...instalments].sort(byDueDate);
  const others = amountOf(ordered.slice(0, -1));
  return ordered.map((instalment, index) =>
    index === ordered.length - 1 ? { ...instalment, amount: total - others } : instalment,
  );
}

export const withInstalment = (
  plan: InstalmentPlan,
  index: number,
  changes: Partial<PlannedInstalment>,
): InstalmentPlan => ({
  ...plan,
  instalments: balanced(
    plan.instalments.map((instalment, place) => (place === index ? { ...instalment, ...changes } : instalment)),
    plan.total,
  ),
});

/** The end of the key of a text that says what the plan still lacks, or nothing. */
export function planError({ total, count, instalments }: InstalmentPlan, method: string | null): string | undefined {
  if (total <= 0) return 'invalidTotalAmount';
  if (!count || count < 1) return 'invalidNumberOfDeadlines';
  if (!method) return 'invalidPaymentMethod';
  if (instalments.some(({ amount }) => amount < 0)) return 'invalidDeferredPayements';
  return instalments.some(({ amount }) => amount === 0) ? 'emptyField' : undefined;
}
