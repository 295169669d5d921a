/*
 * Keeps the customer's own copies under `user_vevents` in step with a visit that was written,
 * moved or removed. `copyOf` turns the written steps into a copy with its values, and `formerCopy`
 * names the one that stood before. `updateCopies` compares the two and sends the outcome as one
 * map of paths. Where one copy takes the place of another, the fields in `NOTES` are read from the
 * old one before the map that clears it is sent.
 */
import { call, select } from 'typed-redux-saga';
import { isConnected } from '../core/globalUI/state';
import { fetch, updateMap } from '../data/database';
import { ifPossible } from '../helpers/errors';
import { below, safeRead } from '../helpers/records';
import { copyValues } from './customerLinks';
import type { StoredRule } from './recurrence';
import { customerOf, type Departure, type Source } from './sources';
import type { NewRecurringVevent, NewVevent } from './veventRecords';
import type { BuiltStep, Values } from './veventWrites';

/** The customer's own copies of visits. */

export type AnyStep = BuiltStep<NewVevent | NewRecurringVevent>;

interface Copy {
  readonly customerId: string;
  readonly sequence: string;
}

/**
 * Milliseconds. The timer in `notesOf` resolves with undefined instead of rejecting, so a slow
 * read ends the wait without an error.
 */
const PATIENCE = 5000;

const NOTES = [
  ...['review', 'key', 'paymentMethod', 'last4', 'chargeId', 'userPaysFees', 'isPrePayment', 'isDeposit'],
  ...['cancelRate', 'noshowRate', 'lateCancellationDelay'],
];

/** What others have noted with a copy that is replaced. */
async function notesOf({ customerId, sequence }: Copy): Promise<Values> {
  const impatience = new Promise((resolve) => setTimeout(resolve, PATIENCE));
  const copy = await ifPossible(Promise.race([fetch(`user_vevents/${customerId}/${sequence}`), impatience]));
  return Object.fromEntries(NOTES.map((note) => [note, safeRead(copy, [note]) ?? null]));
}

/** Keeps the customer's own copy of a visit in step. Nothing else waits for it. */
export function* updateCopies({
  written,
  former,
  departed,
}: {
  readonly written?: Copy & { readonly values: Values };
  readonly former?: Copy;
  /** How the former visit went; it went wholly when nothing is said. */
  readonly departed?: Departure;
}) {
  // Customer and sequence together form the path, so the same steps under another customer count
  // as another copy.
  const isSame = written && former && written.customerId === former.customerId && written.sequence === former.sequence;
  // When 'a' becomes 'a,b' and `departed` is absent, the copy of 'a' is replaced. With `isGone`
  // false it stays and takes only the rule change.
  const replaced = !isSame && (departed?.isGone ?? true) ? former : undefined;
  const notes = written && replaced && (yield* select(isConnected)) ? yield* call(notesOf, replaced) : {};
  const values = {
    ...(replaced && { [`${replaced.customerId}/${replaced.sequence}`]: null }),
    ...(former && !replaced && below(`${former.customerId}/${former.sequence}/rrule`, departed?.ruleChange ?? {})),
    ...written?.values,
    ...(written && below(`${written.customerId}/${written.sequence}`, notes)),
  };
  if (Object.keys(values).length > 0) yield* call(() => ifPossible(updateMap('user_vevents', values)));
}

export const copyOf = (
  businessId: string,
  customerId: string | null | undefined,
  steps: readonly AnyStep[],
): (Copy & { readonly values: Values }) | undefined => {
  const [first] = steps;
  if (!customerId || !first) return undefined;
  const { record } = first;
  const rrule: StoredRule | null = 'rrule' in record ? record.rrule : null;
  const start = 'start' in record ? record.start : (rrule?.dtStart ?? null);
  // `copyValues` builds its paths from the joined ids of the steps, `updateCopies` from
  // `sequence`. Both must agree, as 'a,b' for steps a and b, or the notes land beside the copy.
  return {
    customerId,
    sequence: record.sequence,
    values: copyValues({ businessId, customerId }, steps, { start, rrule }),
  };
};

export const formerCopy = (source: Source): Copy | undefined => {
  const customerId = customerOf(source);
  return customerId && source.steps[0] ? { customerId, sequence: source.steps[0].sequence } : undefined;
};
