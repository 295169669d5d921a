import { increment } from '../data/values';
import { deepEqual } from '../helpers/deepEqual';
import { joinedNote } from '../helpers/notes';
import { below } from '../helpers/records';
import type { Stored } from '../platform/firebase/protocol';
import type { EmittedCure } from '../vouchers/cures';
import type { Cards, Customer, CustomerLoyalty, CustomerProfile } from './records';

export type Values = Readonly<Record<string, Stored>>;

export interface SavedCustomer {
  readonly customerId: string;
  /**
   * A missing field was not given, an empty text is a cleared one. Without an `id` and without `customerWas` it is a new
   * customer.
   */
  readonly customer: Customer;
  /** The record as it was when the form opened or the customer was picked, not as the store holds it now. */
  readonly customerWas?: Customer | null;
  /** The record as the store holds it now: what somebody else has written into the note meanwhile stays. */
  readonly present?: Customer | null;
  /** All cards that go on, when the form shows them: one that is missing here ends. */
  readonly loyalty?: Cards | null;
  /** For a new customer. Those of a known one change where they are sold and used. */
  readonly cures?: Readonly<Record<string, Partial<EmittedCure>>> | null;
  readonly at: number;
}

export const inWholeSeconds = (at: number): number => Math.floor(at / 1000) * 1000;

const storedProfile = (customer: Customer): Readonly<Record<keyof CustomerProfile, Stored>> => ({
  name: customer.name || '',
  phone: customer.phone || '',
  email: customer.email || '',
  comment: customer.comment || '',
  gender: customer.gender || '',
  birthday: { day: customer.birthday?.day || null, month: customer.birthday?.month || null },
  skipReminders: customer.skipReminders || null,
  skipMarketingSMS: Boolean(customer.skipMarketingSMS),
});

/** The fields of the profile that were given and would be stored otherwise than before. */
export function changedProfile(
  customer: Customer,
  customerWas: Customer | null | undefined,
  present: Customer | null | undefined = customerWas,
): Values {
  const given: Readonly<Record<string, unknown>> = { ...customer };
  const was: Values = storedProfile(customerWas ?? {});
  const changed = Object.fromEntries(
    Object.entries(storedProfile(customer)).filter(
      ([field, value]) => given[field] !== undefined && !deepEqual(value, was[field]),
    ),
  );
  if (!('comment' in changed)) return changed;
  const noteOf = (one: Customer | null | undefined) => one?.comment ?? '';
  const note = { before: noteOf(customerWas), typed: noteOf(customer), present: noteOf(present) };
  return { ...changed, comment: joinedNote(note) };
}

const BALANCES = ['points', 'amount', 'visits'] as const;

/** Balances go in as differences, so that a point earned at the till meanwhile stays. */
function cardChanges(card: CustomerLoyalty, was: CustomerLoyalty | undefined, at: number): Values {
  if (card.deletedAt) return was && !was.deletedAt ? { deletedAt: card.deletedAt } : {};
  const joins = !was || Boolean(was.deletedAt);
  const differences = BALANCES.map((field) => [field, (card[field] ?? 0) - (was?.[field] ?? 0)] as const).filter(
    ([, difference]) => joins || difference !== 0,
  );
  // The till offers cards that nobody has yet: they begin with what they first earn.
  const begins = joins || (!was?.createdAt && differences.length > 0);
  return {
    ...Object.fromEntries(differences.map(([field, difference]) => [field, increment(difference)])),
    ...(begins && { createdAt: at }),
    ...(joins ? { updatedAt: null, deletedAt: null } : card.__renew && { updatedAt: at }),
  };
}

function loyaltyChanges(loyalty: Cards, was: Cards, at: number): Readonly<Record<string, Values>> {
  const ended = Object.entries(was).filter(([programId, card]) => !card.deletedAt && !loyalty[programId]);
  return Object.fromEntries([
    ...Object.entries(loyalty).map(([programId, card]) => [programId, cardChanges(card, was[programId], at)]),
    ...ended.map(([programId]) => [programId, { deletedAt: at }]),
  ]);
}

const newCustomer = ({ customer, loyalty, cures, at }: SavedCustomer): Customer => ({
  ...storedProfile(customer),
  skipMarketingSMS: customer.skipMarketingSMS || null,
  createdAt: inWholeSeconds(at),
  ...(loyalty && {
    loyalty: Object.fromEntries(
      Object.entries(loyalty).map(([programId, { __renew, ...card }]) => [programId, { ...card, createdAt: at }]),
    ),
  }),
  ...(cures && { cures }),
});

/**
 * What is written for a customer, by paths below the salon's customers, or nothing. A new one is a whole record; of a
 * known one only what was changed, so that nothing is undone that another tablet has saved meanwhile.
 */
export function customerChanges(saved: SavedCustomer): Values | undefined {
  const { customerId, customer, customerWas, present, loyalty, at } = saved;
  if (!customerWas && !customer.id) return { [customerId]: newCustomer(saved) };
  const profile = changedProfile(customer, customerWas, present);
  const cards = loyalty ? loyaltyChanges(loyalty, customerWas?.loyalty ?? {}, at) : {};
  const values = {
    ...below(customerId, profile),
    ...('phone' in profile && { [`${customerId}/phoneCountry`]: null }),
    ...(!customerWas && customer.createdAt && { [`${customerId}/createdAt`]: customer.createdAt }),
    ...Object.assign(
      {},
      ...Object.entries(cards).map(([programId, card]) => below(`${customerId}/loyalty/${programId}`, card)),
    ),
  };
  return Object.keys(values).length > 0 ? values : undefined;
}
