import type { ComparedCustomer, Duplicates } from './findDuplicates';

/** What the merged customer keeps of each. */
export interface Kept {
  readonly name: string;
  readonly phone: string;
  readonly email: string;
}

export const FIELDS = ['name', 'phone', 'email'] as const;

/** Of somebody with an account, what stands there; else the longest name and whatever one of them has. */
export function proposedFields(pair: Duplicates): Kept {
  const [first, second] = pair;
  const { web, name = '', phone = '', email = '' } = first;
  if (web) return { name, phone, email };
  const longest = (second.name?.length ?? 0) > name.length ? (second.name ?? '') : name;
  return { name: longest, phone: phone || second.phone || '', email: email || second.email || '' };
}

const chosenUpdates = (kept: Kept, primary: ComparedCustomer): Partial<Kept> =>
  Object.fromEntries(
    FIELDS.filter((field) => kept[field] !== (primary[field] ?? '')).map((field) => [field, kept[field]]),
  );

/** What the server is asked: the first of the pair goes on. */
export const mergeRequest = ([primary, other]: Duplicates, kept: Kept) => ({
  userId: primary.id,
  userUpdates: chosenUpdates(kept, primary),
  mergeableCustomers: { [other.id]: other },
});
