import { DateTime } from 'luxon';
import type { PosPeriod } from '../../src/pos/periods/records';
import { kindOfLine, withoutVAT } from '../../src/pos/receipt';

interface Sums {
  readonly withVAT: number;
  readonly vat: number;
}

/** What can be sold and counts as revenue. Vouchers and packages count when they are used. */
export const REVENUE_GROUPS = ['SERVICE', 'PRODUCT', 'OTHER'] as const;
type RevenueGroup = (typeof REVENUE_GROUPS)[number];

const GROUPS: Readonly<Record<string, RevenueGroup>> = { serviceId: 'SERVICE', productId: 'PRODUCT', other: 'OTHER' };

/** The sales of an hour, a day or a month. Amounts are cents. */
interface Slot {
  readonly revenue: Map<RevenueGroup, Sums>;
  readonly rates: Map<number, Sums>;
  readonly payments: Map<string, number>;
  /** Sales that nobody cancelled. */
  paidReceipts: number;
}

export type SlotUnit = 'hour' | 'day' | 'month';

const NOTHING: Sums = { withVAT: 0, vat: 0 };

export const sumOf = (all: Iterable<Sums>): Sums =>
  [...all].reduce((sum, { withVAT, vat }) => ({ withVAT: sum.withVAT + withVAT, vat: sum.vat + vat }), NOTHING);

function addTo<Key>(sums: Map<Key, Sums>, key: Key, added: Sums): void {
  sums.set(key, sumOf([sums.get(key) ?? NOTHING, added]));
}

/** Collects the sales of working periods by the time of the salon. */
export class SalesByTime {
  readonly #slots = new Map<number, Slot>();

  constructor(
    readonly unit: SlotUnit,
    readonly timeZone: string,
  ) {}

  #slotAt(time: number): Slot {
    const start = DateTime.fromMillis(time, { zone: this.timeZone }).startOf(this.unit).toMillis();
    const slot = this.#slots.get(start) ?? {
      revenue: new Map(),
      rates: new Map(),
      payments: new Map(),
      paidReceipts: 0,
    };
    this.#slots.set(start, slot);
    return slot;
  }

  /** Receipts belong to the day on which the register was opened, also those after midnight. */
  add({ createdAt = 0, receipts }: PosPeriod): void {
    const ofDay = this.unit === 'hour' ? undefined : this.#slotAt(createdAt);
    for (const receipt of Object.values(receipts ?? {})) {
      const slot = ofDay ?? this.#slotAt(receipt.createdAt);
      if (!receipt.status) slot.paidReceipts += 1;
      for (const line of receipt.lines) {
        const group = GROUPS[kindOfLine(line)];
        if (!group) continue;
        const rate = line.vatRate || 0;
        const sums = { withVAT: line.price, vat: line.price - withoutVAT(line.price, rate) };
        addTo(slot.revenue, group, sums);
        addTo(slot.rates, rate, sums);
      }
      for (const { method, amount } of receipt.paymentMethods ?? []) {
        slot.payments.set(method, (slot.payments.get(method) ?? 0) + (amount || 0));
      }
    }
  }

  /** The earliest first. */
  slots(): readonly (readonly [start: number, slot: Slot])[] {
    return [...this.#slots].sort(([one], [other]) => one - other);
  }
}
