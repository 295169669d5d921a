import type { Database, Value } from './database/database';
import { databaseOfSalon } from './salons';

/** What one tablet at a time sells. */
export interface InHand {
  readonly tablet: string;
  readonly since: number;
}

/** Longer than a sale takes to be stored, and short enough for the others when it is given up. */
const LONGEST = 120_000;

export const isInOtherHands = (inHand: InHand | undefined, tablet: string, now = Date.now()): boolean =>
  inHand !== undefined && inHand.tablet !== tablet && now - inHand.since < LONGEST;

/** What a sale or a cancellation uses, by id: steps of visits, sales that are cancelled, vouchers and packages. */
export const usedKinds = ['visit', 'sale', 'voucher', 'package'] as const;
type Kind = (typeof usedKinds)[number];

interface Used {
  readonly kind: Kind;
  readonly id: string;
}

/** Where it stands what is left of something that several sales can use. */
const balances: Partial<Record<Kind, readonly [collection: string, field: string]>> = {
  voucher: ['business_emitted_gift_vouchers', 'amount'],
  package: ['business_emitted_cures', 'quantity'],
};

interface Taken extends InHand {
  readonly left: Value;
}

/** Of each server, by salon and id. The first were taken longest ago. */
const taken = new WeakMap<Database, Map<string, Taken>>();

/**
 * Only one tablet at a time uses these things: all of them, or none. Answers what of them is in other hands, and what is
 * left of vouchers and packages, which are free again as soon as a sale has changed that.
 */
export function takeInHand(database: Database, businessId: string, used: readonly Used[], tablet: string) {
  const inHand = taken.get(database) ?? new Map<string, Taken>();
  taken.set(database, inHand);
  for (const [key, held] of inHand) {
    if (isInOtherHands(held, '')) break;
    inHand.delete(key);
  }
  const name = databaseOfSalon(database, businessId);
  const things = used.map(({ kind, id }) => {
    const [collection, field] = balances[kind] ?? [];
    const left = collection ? database.read(name, `${collection}/${businessId}/${id}/${field}`) : null;
    return { kind, id, left, key: `${businessId}/${kind}/${id}` };
  });
  const other = things.find(({ key, left }) => {
    const held = inHand.get(key);
    return isInOtherHands(held, tablet) && held?.left === left;
  });
  const inOtherHands = other?.kind ?? null;
  for (const { key, left } of inOtherHands ? [] : things) {
    inHand.delete(key);
    inHand.set(key, { tablet, since: Date.now(), left });
  }
  return { inOtherHands, left: Object.fromEntries(things.map(({ id, left }) => [id, left])) };
}
