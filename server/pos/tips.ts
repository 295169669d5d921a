import type { PosPeriod } from '../../src/pos/periods/records';

interface ReceivedTips {
  readonly amount: number;
  readonly count: number;
}

/** By who received them, then by how they were paid. */
export type TipsByCalendar = Record<string, Record<string, ReceivedTips>>;

/** Tips that nobody was chosen for. */
const NOBODY = 'resources';

/**
 * Adds the tips of a working period of the register. The receipt of a cancellation holds none, and the cancelled one
 * keeps its own: a tip is not given back.
 */
export function addTips(tips: TipsByCalendar, { receipts }: Pick<PosPeriod, 'receipts'>): void {
  for (const { tip } of Object.values(receipts ?? {})) {
    if (!tip) continue;
    const method = tip.paymentMethod ?? 'cash';
    for (const [calendarId, amount] of Object.entries(tip.calendars ?? { [NOBODY]: tip.amount })) {
      tips[calendarId] ??= {};
      const received = tips[calendarId];
      const { amount: before, count } = received[method] ?? { amount: 0, count: 0 };
      received[method] = { amount: before + amount, count: count + 1 };
    }
  }
}
