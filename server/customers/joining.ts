import type { Value } from '../database/database';
import { type Fields, fieldsIn } from '../salons';

const isMissing = (value: Value | undefined) => value === undefined || value === null || value === '';

/** The fields of the first, completed by those of the second. */
const completed = (kept: Fields, other: Fields): Fields =>
  Object.fromEntries(
    [...new Set([...Object.keys(other), ...Object.keys(kept)])].map((key) => [
      key,
      (isMissing(kept[key]) ? other[key] : kept[key]) ?? null,
    ]),
  );

const added = (kept: Fields, other: Fields, balances: readonly string[]): Fields => ({
  ...completed(kept, other),
  ...Object.fromEntries(
    balances
      .filter((field) => typeof kept[field] === 'number' || typeof other[field] === 'number')
      .map((field) => [field, (Number(kept[field]) || 0) + (Number(other[field]) || 0)]),
  ),
});

/** Entries that both have are joined, the others stay as they are. */
const union = (kept: Fields, other: Fields, join: (kept: Fields, other: Fields) => Fields): Fields => ({
  ...other,
  ...Object.fromEntries(
    Object.entries(kept).map(([id, entry]) => [id, id in other ? join(fieldsIn(entry), fieldsIn(other[id])) : entry]),
  ),
});

/** Of a card that has ended, nothing is left. */
function joinedCard(kept: Fields, other: Fields): Fields {
  if (other['deletedAt']) return kept;
  if (kept['deletedAt'] && other['createdAt']) return other;
  return added(kept, other, ['points', 'amount', 'visits']);
}

const notes = (kept: Value | undefined, other: Value | undefined): string => {
  const [first, second] = [kept, other].map((note) => (typeof note === 'string' ? note.trim() : ''));
  return first && second && !first.includes(second) ? `${first}\n${second}` : first || second || '';
};

/**
 * One record for two of the same person, or for a customer and what a tablet wrote below somebody who was gone already:
 * there, balances are differences.
 */
export function joinedCustomer(kept: Fields, other: Fields, otherId: string): Fields {
  const part = (record: Fields, field: string) => fieldsIn(record[field]);
  const { deletedAt: _, ...living } = other;
  const created = [kept, other].map(({ createdAt }) => Number(createdAt)).filter((time) => time > 0);
  const birthday = completed(part(kept, 'birthday'), part(other, 'birthday'));
  return {
    ...completed(kept, living),
    birthday,
    comment: notes(kept['comment'], other['comment']),
    skipMarketingSMS: kept['skipMarketingSMS'] === true || other['skipMarketingSMS'] === true || null,
    createdAt: created.length > 0 ? Math.min(...created) : null,
    vevents: { ...part(other, 'vevents'), ...part(kept, 'vevents') },
    recurringVevents: { ...part(other, 'recurringVevents'), ...part(kept, 'recurringVevents') },
    loyalty: union(part(kept, 'loyalty'), part(other, 'loyalty'), joinedCard),
    cures: union(part(kept, 'cures'), part(other, 'cures'), (one, same) =>
      added(one, same, ['quantity', 'remainingAmount']),
    ),
    formerIds: { ...part(kept, 'formerIds'), ...part(other, 'formerIds'), [otherId]: true },
  };
}

export const joinedKitty = (kept: Value, other: Value): Fields =>
  added(fieldsIn(kept), fieldsIn(other), ['points', 'gains']);
