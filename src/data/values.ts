import { isCollection } from 'immutable';
import type { Stored } from '../platform/firebase/protocol';

/** What the database can hold: missing values become null, NaN becomes 0, immutable collections become plain. */
export function normalise(value: unknown): Stored {
  if (value === undefined || value === null) return null;
  if (Number.isNaN(value)) return 0;
  if (Array.isArray(value)) return value.map(normalise);
  if (isCollection(value)) return normalise(value.toJS());
  if (typeof value !== 'object') return value;
  return normaliseRecord(value);
}

export const normaliseRecord = (record: object): Record<string, Stored> =>
  Object.fromEntries(Object.entries(record).map(([key, member]) => [key, normalise(member)]));
